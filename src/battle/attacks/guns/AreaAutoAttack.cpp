#include "battle/attacks/guns/AreaAutoAttack.h"

#include "battle/bullets/Projectile.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Random.h"

DESCRIBE(AreaAutoAttack, AutoAttack, offsetSpawn, direction, boxSpawn)

using engine::Vec2;

engine::Routine AreaAutoAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  const ProjectileInfor share = BulletInfor(infor);
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  for (int i = 0; i < totalBullet; ++i) {
    engine::Random& random = engine::Random::shared();
    const Vec2 half = boxSpawn / 2;
    const Vec2 middle = object().parent()->position() + Mirrored(offsetSpawn);
    const float x = random.fraction(middle.x - half.x, middle.x + half.x);
    const float y = random.fraction(middle.y - half.y, middle.y + half.y);
    const auto drop = SpawnBullet();
    drop->object().setPosition({x, y});
    PlayFXFire(AnyBullet);
    drop->Init(Mirrored(direction), speedBullet, layerTarget, share, cbProjectile);
    co_await engine::Seconds(shootDelay);
  }
}

Vec2 AreaAutoAttack::Mirrored(Vec2 way) const {
  const bool facesLeft = baseCharacter->object().localScale().x < 0;
  return facesLeft ? Vec2{way.x * static_cast<float>(baseCharacter->DicMove), way.y} : way;
}
