#pragma once

#include "battle/attacks/guns/NormalAttack.h"

// A whole row of bullets at once. They start along a line, and each flies a little farther than the one before.
class RangeAttack : public NormalAttack {
  DESCRIBED(RangeAttack)

  engine::Ref<engine::Object> tfHeadAttack;  // the ends of the line; without them all start at the fire point
  engine::Ref<engine::Object> tfEndAttack;
  float rangeMin = 0.9f;  // a bullet's speed to the side is changed by a factor between these two
  float rangeMax = 1.1f;

  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  engine::Ref<Projectile> SpawnBullet(const engine::TemplateRef& original = nullptr) override;

 private:
  engine::Vec2 RangeFire() const;

  int point = 0;  // the place of the next bullet in the row
};
