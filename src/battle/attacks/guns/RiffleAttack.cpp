/*
 * Fires bullets singly and asks `CanAttack` before each, so a volley can break off during its
 * waits. Every bullet gets a random height, and its direction comes from the barrel as it stands
 * at that shot.
 */
#include "battle/attacks/guns/RiffleAttack.h"

#include "battle/bullets/Projectile.h"
#include "engine/Random.h"

DESCRIBE(RiffleAttack, BaseAttack, RandomPos, randomDir, multipleRandomMin, multipleRandomMax)

using engine::Vec2;

engine::Routine RiffleAttack::OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) {
  const ProjectileInfor share = BulletInfor(infor);
  co_await engine::Seconds(firstDelay);
  for (int i = 0; i < totalBullet && CanAttack(); ++i) {
    engine::Random& random = engine::Random::shared();
    const auto shot = SpawnBullet();
    PlayFXFire(AnyBullet);
    // The direction isn't normalised: two points that stand one unit apart give the authored bullet speed.
    Vec2 direction = MidlePoint->position() - FirePoint->position();
    // A barrel that points down gains sideways speed: (1, -0.1) becomes (2, -0.1).
    if (autoCalculateFireDir) direction.x -= 10 * direction.y;
    // Both parts are scaled by one factor, which changes the speed but not the angle.
    if (randomDir) direction *= random.fraction(multipleRandomMin, multipleRandomMax);
    shot->object().setPosition(shot->object().position() + Vec2{0, random.fraction(-RandomPos, RandomPos)});
    shot->object().show();
    shot->Init(direction, speedBullet, layerTarget, share, cbProjectile);
    co_await engine::Seconds(shootDelay);
  }
}
