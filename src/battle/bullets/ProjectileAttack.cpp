/*
 * Lets a bullet carry attacks, in one of two ways that attackOnInit chooses. When it is set, Init
 * levels the bullet and starts the firing, and each step only pushes it ahead without looking for
 * targets. Otherwise it flies as the base class does, and the firing starts at its contact.
 */
#include "battle/bullets/ProjectileAttack.h"

#include "battle/bullets/CarriedSkills.h"
#include "engine/physics/Body.h"

DESCRIBE(ProjectileAttack, Projectile, attackOnInit, baseAttacks, delayShoot, firstDelay)

void ProjectileAttack::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                            const ProjectileInfor& infor, HitCallback callback) {
  // Comes first, since StandUpright and Fire use the direction and the packet that it stores.
  Projectile::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  for (const auto& skill : baseAttacks) skill->skillType = SkillType::NORMAL;
  carried::bind(baseAttacks, *this, targets);
  if (!attackOnInit) return;
  StandUpright();
  rbBullet->setFrozen({.y = true, .rotation = true});
  Fire();
}

void ProjectileAttack::onStep() {
  if (!attackOnInit) return Projectile::onStep();
  // Only the side of the direction counts here: (-0.5, 0.5) at a speed of 8 slides at (-8, 0).
  rbBullet->setVelocity({speed * Side(), 0});
}

void ProjectileAttack::Oncolision(engine::Collider& collider) {
  if (!attackOnInit) Fire();
  Projectile::Oncolision(collider);
}

void ProjectileAttack::Fire() {
  // A new call ends the round that is still running, so two never overlap.
  corIEDelay.stop();
  corIEDelay = start(carried::fire(baseAttacks, projectileInfor, firstDelay, delayShoot));
}
