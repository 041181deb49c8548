/*
 * Fires a volley in one of three patterns that share one opening. `OnShootRoutine` waits, works
 * out what a single bullet carries and starts the routine of the pattern, which then runs by
 * itself. The fan is tested first, so it wins when both flags are set. The fan aims by the offset
 * between two points of the barrel, the spray takes its rays from `RandomDir`, and the rows move
 * the bullet's start instead of its aim.
 */
#include "battle/attacks/guns/ConeAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/bullets/Projectile.h"
#include "battle/units/BaseCharacter.h"
#include "engine/At.h"
#include "engine/Numbers.h"
#include "engine/Random.h"

DESCRIBE(ConeAttack, BaseAttack, isCone1, multipleDirect, randomDirec, isCone2, randomStartPos, multipleAngle,
         multipleY, limitSfx, multipleLimitSfx, facing, numBull, PlaySubVFX)

using engine::Random;
using engine::Seconds;
using engine::Vec2;

namespace {

// Rounds to a number of decimals, with ties going to the even digit: 0.1234 to 3 digits is scaled
// to 123.4, becomes 123 and comes back as 0.123.
float Round(float value, int digits) {
  const double scale = std::pow(10.0, digits);
  return static_cast<float>(engine::roundHalfToEven(static_cast<double>(value) * scale) / scale);
}

}

engine::Routine ConeAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  PlayFXChannelling();
  co_await Seconds(firstDelay);
  const ProjectileInfor share = BulletInfor(infor);
  start(isCone1 ? IE_Cone_1(share) : isCone2 ? IE_Cone_2(share) : IE_Cone_3(share));
}

// A bullet that equipment adds flies close to any of the others. A wider fan would miss.
engine::Routine ConeAttack::IE_Cone_1(ProjectileInfor infor) {
  constexpr float Beside = 0.1f;
  // `own` can be smaller than `totalBullet`. With 5 of its own and 7 in all, bullets 0 to 4 fill
  // the fan, and 5 and 6 each pick one of the places at random, a tenth of a step beside it.
  const int own = OwnBullets();
  for (int i = 0; i < totalBullet; ++i) {
    const auto grain = SpawnBullet();
    PlayFXFire(AnyBullet);
    const float currentMultiple = randomDirec ? Round(Random::shared().fraction(0, multipleDirect), 3) : multipleDirect;
    const float fellow = i < own ? static_cast<float>(i) : static_cast<float>(Random::shared().whole(0, own)) + Beside;
    // Whole-number halving centres the fan: 5 bullets get places -2 to 2, which at a step of 0.2
    // is 0.4 to either side. With 4 they are -2 to 1, so the fan leans to one side.
    const float place = fellow - static_cast<float>(own / 2);
    const Vec2 aim = MidlePoint->position() + MidlePoint->up() * (currentMultiple * place);
    grain->Init(aim - FirePoint->position(), speedBullet, layerTarget, infor, cbProjectile);
  }
  co_return;
}

engine::Routine ConeAttack::IE_Cone_2(ProjectileInfor infor) {
  for (int i = 0; i < totalBullet; ++i) {
    LimitSfx(i);
    const Ray ray = RandomDir();
    const auto drop = SpawnBullet();
    PlayFXFire(AnyBullet);
    if (randomStartPos) drop->object().setPosition(ray.randomPos);
    drop->Init(ray.randomDir, speedBullet, layerTarget, infor, cbProjectile);
    co_await Seconds(shootDelay);
    // The battle may have ended during the wait, and then the rest of the spray is dropped.
    if (battlefield::isOver()) co_return;
  }
}

engine::Routine ConeAttack::IE_Cone_3(ProjectileInfor infor) {
  for (int row = 0; row < totalBullet; ++row) {
    for (int i = 0; i < numBull; ++i) {
      const auto shot = SpawnBullet();
      // Each row has a flash of its own from the list. Rows beyond its end fire without one, and
      // the check keeps the index in range.
      if (row < engine::countOf(fireFx)) battlefield::play(engine::at(fireFx, row));
      PlaySFXShoot();
      // Row 0 starts at the fire point itself. With a step of 0.2, row 2 starts 0.4 above it, but
      // all rows fly in the same direction.
      const float height = multipleDirect * static_cast<float>(row);
      shot->object().setPosition(FirePoint->position() + MidlePoint->up() * height);
      shot->Init(MidlePoint->position() - FirePoint->position(), speedBullet, layerTarget, infor, cbProjectile);
      co_await Seconds(shootDelay);
      if (battlefield::isOver()) co_return;
    }
  }
}

// A bullet that starts above the middle of the muzzle flies to above the middle of the cone's far end.
ConeAttack::Ray ConeAttack::RandomDir() const {
  Random& random = Random::shared();
  const Vec2 muzzle = FirePoint->position(), up = FirePoint->up();
  const int side = baseCharacter->Team == ETeam::Friendly ? facing : -facing;
  const float height = random.fraction(-multipleY, multipleY);
  // The far end is wider than the muzzle by `multipleAngle`. With both values at 1, a bullet that
  // starts above the middle ends 0 to 2 above it, so paths don't cross the middle line.
  const float widest = multipleAngle + multipleY;
  const float end = std::abs(random.fraction(-widest, widest)) * (height > 0 ? 1.0f : -1.0f);
  const Vec2 from = muzzle + up * height;
  // The far end lies `speedBullet` units ahead, so a faster bullet gets a narrower cone from the
  // same settings.
  const Vec2 to = muzzle + FirePoint->right() * (speedBullet * static_cast<float>(side)) + up * end;
  return {from, (to - from).normalized()};
}

void ConeAttack::LimitSfx(int bulletIndex) const {
  if (limitSfx && IsSoundDue(bulletIndex, multipleLimitSfx)) PlayShotSound();
}

void ConeAttack::PlaySubVFX() {
  battlefield::play(subFX);
}
