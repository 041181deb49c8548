/*
 * Makes a bullet pass through its targets by never halting it at a hit. Each step hands every
 * collider in its box to Oncolision, which remembers whom it has met and raises exploding anew for
 * each burst. The flight ends early only when a target absorbs it.
 */
#include "battle/bullets/ProjectileIgnoreGroundAndEnemy.h"

#include "battle/attacks/Battlefield.h"
#include "engine/physics/Physics.h"

DESCRIBE(ProjectileIgnoreGroundAndEnemy, ProjectileIgnoreGround)

void ProjectileIgnoreGroundAndEnemy::Colision() {
  for (const auto& found : engine::Physics::allInBox(Position() + offset, sizeDetect, angle, layerDetect)) {
    if (found) Oncolision(*found);
  }
}

void ProjectileIgnoreGroundAndEnemy::Oncolision(engine::Collider& collider) {
  if (!active || battlefield::isOffScreen(Position().x)) return;
  if (Col2D) Col2D->switchOn(false);
  const auto target = battlefield::targetOf(collider);
  // For a target, this skips one already met or one that can't be hurt. For anything else, the
  // exchange gives false the first time and true from then on, so only the first gets a burst.
  if (target ? std::ranges::count(listEnemyTakeDamage, target) || !target->CanTakeDamage()
             : std::exchange(isExploDifChar, true))
    return;
  Shake();
  exploding = true;
  if (target) {
    listEnemyTakeDamage.push_back(target);
    PlayHitSound();
    Hit(*target, vel, 0);
    if (target && target->CanAbsorbDamage()) return DestroysOtherProjectile(*this);
  }
  Explosding(target.get(), areaDmg);
}

void ProjectileIgnoreGroundAndEnemy::Explosding(const ICanTakeDamage* excluded, bool areaDamage) {
  ProjectileIgnoreGround::Explosding(excluded, areaDamage);
  // The burst has moved the bullet to the explosion layer; as it flies on, it needs its own layer
  // back.
  JoinItsSide();
}
