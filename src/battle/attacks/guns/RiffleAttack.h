#pragma once

#include "battle/attacks/BaseAttack.h"

// One bullet after the other, each from another height around the muzzle. It ends with the unit's life.
class RiffleAttack : public BaseAttack {
  DESCRIBED(RiffleAttack)

  float RandomPos = 1;     // up to this far above or below the fire point
  bool randomDir = false;  // bullets are of different speed, between these factors
  float multipleRandomMin = 0.9f;
  float multipleRandomMax = 1.1f;

  void InitHiddenStatsProjectile(ProjectileInfor&) override {}
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
};
