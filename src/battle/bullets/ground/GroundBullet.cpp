/*
 * A shock is pushed along at a fixed sideways speed until it bumps into a target, and then it
 * damages everything around it. The touch itself only sets exploding, as the animation can through
 * OnExplosion, and the next onStep calls Explode. There DamageAround does the hurting, with
 * DamageAt giving the amount by distance. active is cleared on the way, so that the shock neither
 * moves nor bursts again.
 */
#include "battle/bullets/ground/GroundBullet.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/animation/Tween.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/physics/Body.h"
#include "engine/physics/Contact.h"
#include "engine/Text.h"
#include "records/Const.h"

DESCRIBE(GroundBullet, Projectile, force, startScale, endScale, dir, OnExplosion)

namespace tween = engine::tween;

void GroundBullet::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                        const ProjectileInfor& infor, HitCallback callback) {
  constexpr float GrowTime = 0.5f;
  Projectile::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  object().setLocalScale({startScale, startScale});
  StandUpright();
  // Side() is in the width alone, so a shock that goes the other way is mirrored but not turned
  // upside down.
  tween::scale(object(), {endScale * Side(), endScale}, GrowTime).ease(engine::Easing::InSine);
}

void GroundBullet::onStep() {
  if (exploding) Explode();
  // Only the sideways speed is set at every step. The vertical one is handed back as it was, so
  // falling is left to the physics.
  if (active) rbBullet->setVelocity({force * static_cast<float>(dir) * Side(), rbBullet->velocity().y});
}

void GroundBullet::onTouch(const engine::Contact& contact) {
  if (contact.other.trigger()) return;
  const int layer = contact.other.layer();
  // A bullet that shakes the camera when it hits doesn't shake it when it lands too.
  if (layer == Const::Layer_Ground && !isShaking) {
    isShaking = true;
    battlefield::shake(0.5f, 0.5f);
  }
  if (!active || !layerTarget.has(layer) || layer == Const::Layer_Ground) return;
  // Cleared at once, so that a second touch before the next step is ignored and the shock stops
  // being driven.
  active = false;
  exploding = true;
}

void GroundBullet::Explode() {
  constexpr float Afterglow = 2;
  // Both flags go down before anything else, or the next step would burst it again.
  exploding = active = false;
  battlefield::play(FXExplosion);
  PlayHitSound();
  ShowPicture(false);
  Stop();
  currentRadius = explosionRadius + projectileInfor.extraReach;
  DamageAround(nullptr);
  if (!sprExplosion) return;
  tween::scale(*sprExplosion, currentRadius, explosionDuration).ease(engine::Easing::OutQuad).onComplete([this] {
    ExplosingComplete();
  });
  object().destroyAfter(Afterglow);
}

// Armour doesn't count against the shock, and it never misses. It always meets a wheel first, so it is measured to the
// middle of the unit.
int GroundBullet::DamageAt(const engine::Collider& collider) const {
  const auto unit = collider.object().getAbove<BaseCharacter>();
  const float distance = Position().distance((unit ? unit->object() : collider.object()).position());
  // The falloff is worked out with explosionRadius alone; extraReach from currentRadius has no
  // part in it.
  const float factor = AreaFactor(distance, explosionRadius), raw = factor * static_cast<float>(projectileInfor.damage);
  // Halves go to the even neighbour: 12.5 gives 12 and 13.5 gives 14.
  const int damage = engine::toInt(engine::roundHalfToEven(raw));
  engine::Log::information(engine::format("dis_{0}_mul_{1}_d_{2}_damage_{3}", distance, factor, raw, damage));
  return damage;
}
