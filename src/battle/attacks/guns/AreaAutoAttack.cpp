/*
 * Fires totalBullet bullets one after another, each from a random place in the box and with the
 * same packet, worked out before firstDelay. Box and direction are mirrored anew for every bullet,
 * so a unit that turns during the volley takes the rain with it.
 */
#include "battle/attacks/guns/AreaAutoAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/bullets/Projectile.h"
#include "battle/units/BaseCharacter.h"

DESCRIBE(AreaAutoAttack, AutoAttack, offsetSpawn, direction, boxSpawn)

using engine::Vec2;

engine::Routine AreaAutoAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  const ProjectileInfor share = BulletInfor(infor);
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  for (int i = 0; i < totalBullet; ++i) {
    const Vec2 place = battlefield::anywhereIn(object().parent()->position() + Mirrored(offsetSpawn), boxSpawn);
    const auto drop = SpawnBullet();
    drop->object().setPosition(place);
    PlayFXFire(AnyBullet);
    drop->Init(Mirrored(direction), speedBullet, layerTarget, share, cbProjectile);
    co_await engine::Seconds(shootDelay);
  }
}

Vec2 AreaAutoAttack::Mirrored(Vec2 way) const {
  const bool facesLeft = baseCharacter->object().localScale().x < 0;
  // With a DicMove of -1, {5, 10} becomes {-5, 10}; the height stays.
  return facesLeft ? Vec2{way.x * static_cast<float>(baseCharacter->DicMove), way.y} : way;
}
