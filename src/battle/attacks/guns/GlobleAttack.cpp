/*
 * Drops bullets straight down in columns whose places are fixed when the volley begins.
 * `OnShootRoutine` asks `Target` once, and a subclass can override that to aim elsewhere. From
 * this point come both the start in the sky and, through `Hit`, the mark on the ground below it,
 * so the two stay in line even if the target moves away.
 */
#include "battle/attacks/guns/GlobleAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/bullets/Projectile.h"
#include "battle/units/BaseCharacter.h"

DESCRIBE(GlobleAttack, BaseAttack, distanceBtwBullet, originalUp, WarningPref, warningFirst, startMiddle)

using engine::Seconds;
using engine::Vec2;

engine::Routine GlobleAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  const ProjectileInfor share = BulletInfor(infor);
  co_await Seconds(firstDelay);
  if (!battlefield::player() && !battlefield::isTournament()) co_return;  // the lane has no tank of the player's own
  PlayFXFire(AnyBullet);
  const Vec2 target = Target();
  // Columns run from `half` down to `-half`: 5 bullets give 2 to -2, and so do 4.
  const int half = totalBullet / 2;
  const auto column = [=, this](int i) { return ThisOriginal(ThisTarget(target, i)); };

  if (!warningFirst) {
    for (int i = half; i >= -half; --i) {
      ActiveWarning(Hit(column(i)));
      co_await Seconds(shootDelay);
      SpawnBulletCannon(column(i), share);
    }
    co_return;
  }
  for (int i = half; i >= -half; --i) {
    ActiveWarning(Hit(column(i)));
    co_await Seconds(shootDelay * 0.5f);
  }
  // With 5 columns and a `shootDelay` of 0.2, the marks take 0.5 seconds, this wait another 0.5,
  // and the first bullet falls 0.2 later, at 1.2.
  co_await Seconds(shootDelay * static_cast<float>(totalBullet) * 0.5f);
  for (int step = 0; step <= 2 * half; ++step) {
    co_await Seconds(shootDelay);
    // `step - half` turns the steps 0 to 4 into the range -2 to 2 that the helper expects. Without
    // `startMiddle` the bullets fall in the order of the marks.
    SpawnBulletCannon(column(startMiddle ? GetValueFromMiddle(step - half, -half, half) : half - step), share);
  }
}

Vec2 GlobleAttack::Target() {
  return battlefield::player()->object().position();
}

Vec2 GlobleAttack::ThisTarget(Vec2 middle, int column) const {
  return middle + Vec2{distanceBtwBullet * static_cast<float>(column), 0};
}

int GlobleAttack::GetValueFromMiddle(int index, int startValue, int endValue) {
  const int middle = (startValue + endValue) / 2, step = index - startValue;
  return step % 2 == 0 ? middle - step / 2 : middle + (step + 1) / 2;
}

Vec2 GlobleAttack::Hit(Vec2 point) {
  constexpr float Reach = 1000;
  return battlefield::groundBelow(point, Reach).value_or(point);
}

void GlobleAttack::ActiveWarning(Vec2 point) const {
  const auto mark = battlefield::warn(WarningPref, point + Vec2{0, 1});
  // There may be no mark to colour, so the result is checked first.
  if (mark) battlefield::showSide(*mark, layerTarget);
}

void GlobleAttack::SpawnBulletCannon(Vec2 start, const ProjectileInfor& infor) {
  const auto bomb = battlefield::spawn(bullet, start)->get<Projectile>();
  bomb->Init({0, -1}, speedBullet, layerTarget, infor, cbProjectile);
}
