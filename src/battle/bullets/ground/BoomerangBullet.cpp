/*
 * Once it touches the ground, the bullet is driven back towards its thrower, and it hurts whoever
 * its box meets on both legs. Colision is the hub: it sends ground to RunBack and everything else
 * to Oncolision, then checks for the catch. A target's first touch goes through Oncolision to Hurt
 * with the full damage, and later ones go through TouchAgain with a part of it. listICTD tells the
 * two apart, and both share the timers that Colision and TouchAgain advance.
 */
#include "battle/bullets/ground/BoomerangBullet.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"

DESCRIBE(BoomerangBullet, Projectile, radiusMeNear, a, a1, veloMoveMax, percentDPS2, timeTakeDPS2, timeKeepDestroy)

using engine::Physics;
using engine::Time;

void BoomerangBullet::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                           const ProjectileInfor& infor, HitCallback callback) {
  Col2D->switchOn(false);
  Projectile::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  Col2D->object().setLayer(object().layer());
  for (const BoomerangBullet* const other : engine::World::findAll<BoomerangBullet>()) {
    if (other != this) Physics::ignore(*Col2D, *other->Col2D);  // two that return would hold each other up
  }
}

void BoomerangBullet::Colision() {
  timeCountDPS += Time::step();
  for (const auto& found : Physics::allInBox(Position() + offset, sizeDetect, angle, layerTarget)) {
    // An earlier collider in this same list may have ended the bullet, as RunBack does when the
    // thrower is gone, so the rest are left alone.
    if (!active) return;
    if (found) found->layer() == Const::Layer_Ground ? RunBack() : Oncolision(*found);
  }
  const auto& thrower = projectileInfor.Owner;
  // Without isColGround the bullet would be caught at the throw, when it is still within
  // radiusMeNear of its thrower.
  if (isColGround && thrower && Position().distance(thrower->object().position()) <= radiusMeNear) object().destroy();
}

void BoomerangBullet::RunBack() {
  constexpr float Slow = 10;
  const auto& thrower = projectileInfor.Owner;
  if (!thrower || thrower->IsDeath) {
    active = false;
    return object().destroy();
  }
  Col2D->switchOn(true);
  // The speed is checked before it is raised, so it can pass veloMoveMax by up to a1: with a top
  // of 30 and an a1 of 2, 29 becomes 31 and stays there.
  if (veloMove <= Slow) {
    veloMove += a * Time::step();
  } else if (veloMove <= veloMoveMax) {
    veloMove += a1;
  }
  // Only the sideways part of the direction counts. With the thrower 3 to the left and 4 up it is
  // -0.6, so a veloMove of 10 gives -6.
  const float back = (thrower->object().position() - Position()).normalized().x;
  rbBullet->setVelocity({back * veloMove, rbBullet->velocity().y});
  isColGround = true;
}

void BoomerangBullet::Oncolision(engine::Collider& collider) {
  if (OtherSide().has(collider.layer())) Physics::ignore(*Col2D, collider);
  const auto target = battlefield::targetOf(collider);
  if (!target || !target->CanTakeDamage()) return;
  if (std::ranges::count(listICTD, target)) return TouchAgain(*target, collider);
  listICTD.push_back(target);
  // Both timers belong to the bullet and not to a target, so each new target starts them again.
  countTimeKeepDestroy = timeCountDPS = 0;
  Hurt(*target, projectileInfor);
}

// Only the first touch of a target is a shot. What a further one does is nobody's, so it has no critical hits and no
// effects.
void BoomerangBullet::TouchAgain(ICanTakeDamage& target, engine::Collider& collider) {
  countTimeKeepDestroy += Time::step();
  if (countTimeKeepDestroy > timeKeepDestroy) Physics::ignore(*Col2D, collider);
  if (timeCountDPS <= timeTakeDPS2) return;
  timeCountDPS = 0;
  const auto damageInit = static_cast<float>(projectileInfor.damage);
  const int damage = engine::toInt(percentDPS2 * damageInit);
  // With percentDPS2 at 0.1, a damage of 50 gives 5 here. A part that comes to 0 is no hit at all.
  if (damage > 0) Hurt(target, {.damage = damage});
}

void BoomerangBullet::Hurt(ICanTakeDamage& target, ProjectileInfor infor) {
  Shake();
  battlefield::play(FXExplosion);
  PlaySfx(false);
  invokeCbResult1(target.TakeDamage(infor, {vel.x, 0}, forceKnockBack, false));
  if (target.CanAbsorbDamage()) DestroysOtherProjectile(*this);
}
