/*
 * Sets up the skills on a bullet for the bullet's owner, and fires them in turn from a routine
 * that can wait between shots.
 */
#include "battle/bullets/CarriedSkills.h"

#include "battle/bullets/Projectile.h"
#include "battle/units/BaseCharacter.h"
#include "records/Const.h"

namespace carried {

void bind(const Skills& skills, const Projectile& carrier, engine::LayerMask layerTarget) {
  const engine::Ref<BaseCharacter>& owner = carrier.Infor().Owner;
  if (!owner) return;
  for (const auto& skill : skills) {
    // Unlocking precedes InitAttack because a skill's set-up may depend on isUnlock, as that of
    // HiddenStatsAttack does.
    skill->InitUnlockAttack(true);
    skill->InitAttack(*owner, 0, skill->delay, Const::GetLayerProjectile(owner->Team), layerTarget);
    skill->VFXTrail = carrier.VFXTrail;
  }
}

engine::Routine fire(Skills skills, ProjectileInfor infor, float firstDelay, float delayShoot) {
  if (firstDelay > 0) co_await engine::Seconds(firstDelay);
  for (const auto& skill : skills) {
    if (!skill->baseCharacter) co_return;
    // OnShoot may change what it is given, so each skill gets a fresh copy.
    ProjectileInfor own = infor;
    skill->OnShoot(true, own);
    if (delayShoot > 0) co_await engine::Seconds(delayShoot);
  }
}

}
