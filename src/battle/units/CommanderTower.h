#pragma once

#include "battle/units/BaseTank.h"

// The base of one side in the commander mode. It never drives, and is as strong as its player's rank points say.
class CommanderTower : public BaseTank {
  DESCRIBED(CommanderTower)

  HiddenStatsList LisHiddenStatsTest;  // it always has these, one of each kind

  // It faces nowhere, whatever `dicMove` says: that puts it on its tower.
  void InitCommanderTower(int rankPoint, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                          engine::Ref<BaseController> controller);
  float GetHealthPercentage() const;  // 0 to 1
  bool IsHealthLeftThan(float percentage) const;
  // Wears it down by that share of all its health within a second, when a match has run out of time.
  void ReduceHealthPercentage(float percentage, bool andDead);

  void RbMovement() override {}
  void MotorMovement() override {}
};
