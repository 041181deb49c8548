/*
 * Fires totalBullet shots, shootDelay apart. The damage packet is worked out once but the
 * direction for each shot, so a volley follows a barrel that turns.
 */
#include "battle/attacks/guns/AutoAttack.h"

#include "battle/bullets/Projectile.h"

DESCRIBE(AutoAttack, BaseAttack)

engine::Routine AutoAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  const ProjectileInfor share = BulletInfor(infor);
  for (int i = 0; i < totalBullet; ++i) {
    PlayFXFire(AnyBullet);
    SpawnBullet()->Init(DirectionBullet(), speedBullet, layerTarget, share, cbProjectile);
    co_await engine::Seconds(shootDelay);
  }
}
