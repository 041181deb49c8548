#pragma once

#include "battle/attacks/BaseAttack.h"

// A gun that fires by itself, straight along its barrel. A volley that has begun is finished.
class AutoAttack : public BaseAttack {
  DESCRIBED(AutoAttack)
  void InitHiddenStatsProjectile(ProjectileInfor&) override {}
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
};
