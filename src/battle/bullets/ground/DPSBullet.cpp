/*
 * A patch deals a fixed small damage, worked out once in Init, each time its timer is full.
 * Oncolision both advances that timer and spends it, so it only runs while something is touched.
 * onTouch can raise the damage a single time and swap the effect.
 */
#include "battle/bullets/ground/DPSBullet.h"

#include "battle/attacks/Battlefield.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Particles.h"
#include "engine/Numbers.h"
#include "engine/physics/Contact.h"
#include "engine/Time.h"

DESCRIBE(DPSBullet, Projectile, tick, endScale, scaleDuration, easeScale, isChangeFire, FXChangeFire, valueFire)

void DPSBullet::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets, const ProjectileInfor& infor,
                     HitCallback callback) {
  Projectile::Init(direction, bulletSpeed, targets.without(battlefield::Ground), infor, std::move(callback));
  // tick is the wait and also the factor: at 0.1, a damage of 100 becomes 10 for each burn.
  dmg = engine::toInt(tick * static_cast<float>(infor.damage));
  // A full timer lets the first touch burn at once.
  timer = tick;
  Grow(FXExplosion);
}

void DPSBullet::Grow(const engine::Ref<engine::Particles>& fire) {
  if (fire) engine::tween::scale(fire->object(), endScale, scaleDuration).ease(easeScale);
}

void DPSBullet::Oncolision(engine::Collider& collider) {
  if (timer < tick) {
    timer += engine::Time::step();
    return;
  }
  timer = 0;
  const auto target = battlefield::targetOf(collider);
  if (!target) return;
  PlayHitSound();
  target->TakeDamage(dmg, {}, 0, true);
}

void DPSBullet::onTouch(const engine::Contact& contact) {
  if (!isChangeFire || isChanged || contact.other.layer() != object().layer()) return;
  isChanged = true;
  if (FXExplosion) FXExplosion->object().hide();
  if (!FXChangeFire) return;
  battlefield::play(FXChangeFire);
  Grow(FXChangeFire);
  // The factor applies to one burn, so 10 becomes 15 at 1.5. Without FXChangeFire this isn't
  // reached, and the damage stays as it was.
  dmg = engine::toInt(valueFire * static_cast<float>(dmg));
}
