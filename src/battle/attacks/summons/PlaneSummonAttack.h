#pragma once

#include "battle/attacks/summons/SummonAttack.h"

// Lets `totalBullet` planes take off from the fire point, one after the other.
class PlaneSummonAttack : public SummonAttack {
  DESCRIBED(PlaneSummonAttack)

  std::vector<engine::TemplateRef> SummonPref;  // each plane is any one of these
  float dmgRate = 1;                            // the part of its unit's damage that each has

  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void SpawnUnit();
};
