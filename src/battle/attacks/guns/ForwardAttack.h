#pragma once

#include "battle/attacks/BaseAttack.h"

// Plants a row of strikes on the ground, from under the unit on to where it faces. They don't fly: each does its work
// where it stands.
class ForwardAttack : public BaseAttack {
  DESCRIBED(ForwardAttack)

  float distanceBtw = 5;

  void InitHiddenStatsProjectile(ProjectileInfor&) override {}
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  // Where a strike is planted: on the ground, or at the fire point where there is no ground.
  engine::Vec2 GetNextTarget(int strike) const;
};
