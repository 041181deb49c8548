/*
 * Fires in a loop that waits `shootDelay` after each bullet and gives up once the battle is over.
 * What a bullet carries is settled before the loop, but its direction is read anew for every shot.
 */
#include "battle/attacks/guns/NormalAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/bullets/Projectile.h"

DESCRIBE(NormalAttack, BaseAttack)

engine::Routine NormalAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  const ProjectileInfor share = BulletInfor(infor);
  for (int i = 0; i < totalBullet; ++i) {
    PlayFXFire(i);
    SpawnBullet()->Init(DirectionBullet(), speedBullet, layerTarget, share, cbProjectile);
    co_await engine::Seconds(shootDelay);
    if (battlefield::isOver()) co_return;
  }
}
