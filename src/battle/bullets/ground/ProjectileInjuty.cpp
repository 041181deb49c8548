/*
 * The bullet is carried down to the ground by a tween, and on landing it fires its attacks one
 * after another. Init binds the attacks and finds the landing point, and Land runs when the tween
 * is complete. From there the shots, the animation and the end of its own damage run side by side,
 * each on its own delay.
 */
#include "battle/bullets/ground/ProjectileInjuty.h"

#include "battle/attacks/Battlefield.h"
#include "battle/bullets/CarriedSkills.h"
#include "engine/animation/Skeleton.h"
#include "engine/animation/Tween.h"
#include "engine/physics/Physics.h"

DESCRIBE(ProjectileInjuty, ProjectileIgnoreGroundAndEnemy, angleRot, durationMove, ease, delayTakeDamageInGround,
         skeleton, nameAnimation, isLoop, delayAnimEnd, nameAnimationEnd, obAllArea, baseAttacks, firstDelay,
         delayShoot)

void ProjectileInjuty::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                            const ProjectileInfor& infor, HitCallback callback) {
  constexpr float Reach = 100;
  isAutoMove = false;
  ProjectileIgnoreGroundAndEnemy::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  StandUpright();
  carried::bind(baseAttacks, *this, targets);
  // Side() mirrors the slant: an angleRot of 30 gives about (0.5, -0.87) on one side and (-0.5,
  // -0.87) on the other.
  const engine::Vec2 down = engine::Vec2{0, -1}.turned(angleRot * Side());
  // With no ground within 100 units along this line there is no fall and no landing, so the
  // attacks don't fire.
  if (const auto ground = engine::Physics::ray(Position(), down, battlefield::Ground, Reach))
    engine::tween::move(object(), ground.point, durationMove).ease(ease).onComplete([this] { Land(); });
}

void ProjectileInjuty::Land() {
  if (rbBullet) rbBullet->setKind(engine::BodyKind::Static);
  if (obAllArea) obAllArea->show();
  ProjectileInfor prIf = projectileInfor;
  // A whole-number share: 100 among 3 attacks is 33 each, and the remainder is dropped. The check
  // for none avoids a division by zero.
  prIf.damage = baseAttacks.empty() ? 0 : prIf.damage / static_cast<int>(baseAttacks.size());
  start(carried::fire(baseAttacks, prIf, firstDelay, delayShoot));
  if (!nameAnimation.empty()) start(Animate());
  if (delayTakeDamageInGround != -1) engine::Delay::call(*this, delayTakeDamageInGround, [this] { active = false; });
}

engine::Routine ProjectileInjuty::Animate() {
  skeleton->play(0, nameAnimation, isLoop);
  // An animation that isn't repeated just plays out, and nameAnimationEnd isn't used.
  if (!isLoop) co_return;
  if (delayAnimEnd > 0) co_await engine::Seconds(delayAnimEnd);
  // The end plays on track 1, so the loop on track 0 has to be cleared or it would go on beneath
  // it.
  skeleton->clear(0);
  skeleton->play(1, nameAnimationEnd, false);
}
