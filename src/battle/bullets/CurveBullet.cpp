/*
 * Steers a bullet in two phases, a weave around its first direction and then an ever faster
 * straight flight. Each step may look for a target, which ends the weave at once. The phases share
 * `vel`, which is a direction during the weave and a velocity afterwards, so whatever ends the
 * weave must refill it.
 */
#include "battle/bullets/CurveBullet.h"

#include "battle/attacks/Battlefield.h"
#include "engine/physics/Physics.h"
#include "engine/Random.h"
#include "engine/Time.h"

DESCRIBE(CurveBullet, Projectile, curveTime, magnitude, amplitude, randomPercent, canFindTarget, findRadius, tTurn,
         multiVel)

using engine::Time;
using engine::Vec2;

void CurveBullet::Init(Vec2 direction, float bulletSpeed, engine::LayerMask targets, const ProjectileInfor& infor,
                       HitCallback callback) {
  Projectile::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  // Varies the wave's pace for each bullet: randomPercent 0.2 and amplitude 10 give between 8 and
  // 12 radians a second.
  randomValue = engine::Random::shared().fraction(-randomPercent, randomPercent);
  currentCurveTime = curveTime;
}

void CurveBullet::onStep() {
  constexpr float FarOut = 10, Grace = 0.25f;
  Projectile::onStep();
  if (rbBullet->kind() == engine::BodyKind::Static) return;
  if (canFindTarget && !onTarget) FindTarget();
  !onTarget && (curveTime == 0 || currentCurveTime > 0) ? Weave() : GoStraight();
  Turn(tRotate);
  // The flag lets the removal be ordered once, although the bullet stays far out in the steps that
  // follow.
  if (battlefield::isOffScreen(Position().x, FarOut) && !std::exchange(isLeaving, true)) object().destroyAfter(Grace);
}

void CurveBullet::FindTarget() {
  if (battlefield::isOffScreen(Position().x, 0)) return;
  // Takes the first usable collider in the order of the search, not the nearest, and passes over
  // those off the screen.
  for (const auto& found : engine::Physics::allInCircle(Position(), findRadius, OtherSide())) {
    if (battlefield::isOffScreen(found->object().position().x, 0)) continue;
    ictd = battlefield::targetOf(*found);
    if (!ictd) return;
    target = &battlefield::aimOf(*found);
    vel = rbBullet->velocity();
    onTarget = true;
    return;
  }
}

// The bullet swings up and down for `curveTime`. Then it flies on with the velocity that it has by then, which `vel`
// holds from there on in place of a direction.
void CurveBullet::Weave() {
  const float wave = std::sin(static_cast<float>(Time::now()) * amplitude * (randomValue + 1));
  rbBullet->setVelocity(vel * speed + Vec2{0, magnitude * wave});
  // Without a time limit `vel` must stay a direction, since the next step multiplies it by the
  // speed again.
  if (curveTime == 0) return;
  currentCurveTime -= Time::step();
  if (currentCurveTime <= 0) vel = rbBullet->velocity();
}

void CurveBullet::GoStraight() {
  constexpr float Fastest = 2.5f;
  // Grows by 1 a second: from 1.5 it reaches the limit of 2.5 after one second.
  multiVel += Time::step();
  rbBullet->setVelocity(vel * std::min(multiVel, Fastest));
  if (!target || !ictd || !ictd->CanTakeDamage()) return;
  // Bends towards half the speed, because the factor above is applied on top: a speed of 20 pulls
  // `vel` towards 10, which flies at 25 once the factor is 2.5.
  vel = engine::lerp(vel, (target->position() - Position()).normalized() * (speed / 2), tTurn);
}
