/*
 * Passes a volley's damage through `focus` before it is fired. `OnShoot` has to tell `focus` the
 * target before it starts the routine, because `GetDamage` reads the raise from there.
 */
#include "battle/attacks/guns/DamageToOneTargetAttack.h"

#include "battle/bullets/Projectile.h"
#include "engine/Numbers.h"

DESCRIBE(DamageToOneTargetAttack, BaseAttack, hiddenStats)

void DamageToOneTargetAttack::OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) {
  focus.AimAt(targetAtk, hiddenStats);
  start(OnShootRoutine(autoCalculateFireDir, infor));
}

engine::Routine DamageToOneTargetAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  // Fixed before the first wait, so the volley keeps its damage even if `focus` changes while
  // bullets are still leaving.
  infor.damage = engine::toInt(GetDamage(infor));
  co_await engine::Seconds(firstDelay);
  for (int i = 0; i < totalBullet; ++i) {
    SpawnBullet()->Init(DirectionBullet(), speedBullet, layerTarget, infor, cbProjectile);
    co_await engine::Seconds(shootDelay);
  }
}

float DamageToOneTargetAttack::GetDamage(const ProjectileInfor& infor) const {
  return focus.Raised(static_cast<float>(BulletInfor(infor).damage), hiddenStats);
}
