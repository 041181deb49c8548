#pragma once

#include "battle/units/BaseTank.h"
#include "battle/units/legs/Striding.h"

// A tank that walks, and keeps upright while it does.
class BaseCharLeg : public Striding<BaseTank> {
  DESCRIBED(BaseCharLeg)

  std::vector<engine::Ref<engine::Collider>> collider2ds;  // of its legs: they are hit as its body is

  void SetAllLayer(ETeam team) override;
  void FreezeMove() override;
  void UnFreezeMove() override;
  void MovingTrack() override {}
};
