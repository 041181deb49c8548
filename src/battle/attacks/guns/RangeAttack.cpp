/*
 * Spreads a volley along a line by overriding `SpawnBullet`, which takes its place from
 * `RangeFire` and then moves `point` on. The routine has to set `point` back to 0 before its loop.
 * The loop never waits, so another volley can't disturb the count halfway.
 */
#include "battle/attacks/guns/RangeAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/bullets/Projectile.h"
#include "engine/Random.h"

DESCRIBE(RangeAttack, NormalAttack, tfHeadAttack, tfEndAttack, rangeMin, rangeMax)

using engine::Vec2;

engine::Routine RangeAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  const ProjectileInfor share = BulletInfor(infor);
  point = 0;
  for (int i = 0; i < totalBullet; ++i) {
    PlayFXFire(i);
    const auto shot = SpawnBullet();
    // Only the sideways part is varied, so a slanted shot changes its angle a little as well as
    // its speed.
    const Vec2 direction = DirectionBullet() * Vec2{engine::Random::shared().fraction(rangeMin, rangeMax), 1};
    // Speeds rise in pairs around the authored one: 8 bullets get -2, -1, -1, 0, 0, 1, 1 and 2.
    const int faster = (i + 1) / 2 - totalBullet / 4;
    shot->Init(direction, speedBullet + static_cast<float>(faster), layerTarget, share, cbProjectile);
  }
}

engine::Ref<Projectile> RangeAttack::SpawnBullet(const engine::TemplateRef& original) {
  const engine::TemplateRef& chosen = original ? original : bullet;
  if (!chosen) return nullptr;
  const Vec2 place = RangeFire();
  ++point;
  return battlefield::spawn(chosen, place, FirePoint->rotation())->get<Projectile>();
}

// The more bullets, the closer they stand around the middle of the line.
Vec2 RangeAttack::RangeFire() const {
  if (!tfHeadAttack || !tfEndAttack || totalBullet < 1) return FirePoint->position();
  const auto count = static_cast<float>(totalBullet);
  // 0 is the end point and 1 the head. 4 bullets stand at 0, 0.25, 0.5 and 0.75, while 8 begin at
  // 0.25 and are a sixteenth apart.
  const float along = 0.5f - 2 / count + 4 * static_cast<float>(point) / (count * count);
  return tfEndAttack->position() + (tfHeadAttack->position() - tfEndAttack->position()) * along;
}
