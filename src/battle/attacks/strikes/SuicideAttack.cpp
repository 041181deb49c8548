/*
 * Makes a shot the unit's own end: after one wait it is frozen in place, after a second it bursts.
 * The damage goes either through a bullet left behind or straight to the target in OnSuicide.
 * Apart from the shot, onStep speeds the unit up once when something on layerDetect comes near.
 */
#include "battle/attacks/strikes/SuicideAttack.h"

#include "battle/bullets/Projectile.h"
#include "battle/units/BaseTank.h"
#include "battle/units/CharacterDeath.h"
#include "engine/physics/Physics.h"

DESCRIBE(SuicideAttack, BaseAttack, delaySuicide, isBoomTakeDamage, isCallBack, isAcceleration, radiusAcceleration,
         valueAcceleration)

engine::Routine SuicideAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  co_await engine::Seconds(delaySuicide);
  // Asked after both waits, so a unit that can no longer attack does not burst.
  if (!CanAttack()) co_return;
  OnDelaySuicide();
  co_await engine::Seconds(firstDelay);
  if (!CanAttack()) co_return;
  if (isBoomTakeDamage) {
    // Kept in a member because OnSuicide takes no arguments; it has to be filled before that call.
    _prInfo = BulletInfor(infor);
  } else {
    SpawnBullet()->Init({}, 0, layerTarget, infor, cbProjectile);
  }
  OnSuicide();
}

void SuicideAttack::OnDelaySuicide() {
  PlayFXChannelling();
  baseCharacter->FreezeMove();
  baseCharacter->RbBody->setFrozen(engine::Freeze::all());
}

void SuicideAttack::OnSuicide() {
  constexpr float KnockBack = 100;
  baseCharacter->OnDeathImmediatly(isCallBack);
  if (baseCharacter->characterDeath) baseCharacter->characterDeath->OnExplosion(true);
  if (isBoomTakeDamage && targetAtk) targetAtk->TakeDamage(_prInfo, DirectionBullet(), KnockBack, false);
}

void SuicideAttack::onStep() {
  // The flag is tested before the search, so the circle is no longer searched once the unit has
  // sped up.
  if (isAcceleration && !isAccelerated &&
      engine::Physics::firstInCircle(object().position(), radiusAcceleration, layerDetect)) {
    UpdateSpeed();
    isAccelerated = true;
  }
  BaseAttack::onStep();
}

void SuicideAttack::UpdateSpeed() {
  if (const auto tank = baseCharacter.as<BaseTank>()) tank->Accelerate(valueAcceleration);
}
