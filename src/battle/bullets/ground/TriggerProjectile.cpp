/*
 * Slides a shot along the ground and filters each touch before it strikes. Init takes the ground
 * out of the target mask, onStep counts the delay down and then drives the body, and onTouch hands
 * a collider to Oncolision once for each target.
 */
#include "battle/bullets/ground/TriggerProjectile.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/CommanderTower.h"
#include "engine/animation/Tween.h"
#include "engine/physics/Body.h"
#include "engine/physics/Contact.h"
#include "engine/Time.h"

DESCRIBE(TriggerProjectile, Projectile, delayStart)

void TriggerProjectile::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                             const ProjectileInfor& infor, HitCallback callback) {
  Projectile::Init(direction, bulletSpeed, targets.without(battlefield::Ground), infor, std::move(callback));
  StandUpright();
}

void TriggerProjectile::onStep() {
  if (delayStart > 0) {
    delayStart -= engine::Time::step();
  } else if (active) {
    // Only the sideways speed is set; the vertical one stays as the physics left it.
    rbBullet->setVelocity({vel.x * speed, rbBullet->velocity().y});
  }
}

void TriggerProjectile::onTouch(const engine::Contact& contact) {
  if (!active || !contact.own.trigger() || !layerTarget.has(contact.other.layer())) return;
  if (battlefield::isTournament() && contact.other.object().getAbove<CommanderTower>()) return;
  const auto target = battlefield::targetOf(contact.other);
  if (std::ranges::count(canTakeDamages, target)) return;
  // The target is listed before Oncolision looks at the screen, so one met off screen is not
  // struck by a later touch either.
  canTakeDamages.push_back(target);
  Oncolision(contact.other);
}

void TriggerProjectile::Oncolision(engine::Collider& collider) {
  if (battlefield::isOffScreen(Position().x)) return;
  engine::tween::stop(object());
  Strike(collider);
}

void TriggerProjectile::Explosding(const ICanTakeDamage* excluded, bool areaDamage) {
  exploding = true;
  Projectile::Explosding(excluded, areaDamage);
  JoinItsSide();
}
