#pragma once

#include "engine/Describe.h"

// The towers that stand at both ends of the commander mode's lane, by the points of their player.
struct DataCommanderTowerSO {
  DESCRIBED(DataCommanderTowerSO)
  std::vector<int> RankPoint;  // ascending
  std::vector<int> DamageTower, HpTower;

  // The first row whose points are at least these, or the last one.
  std::size_t GetIndex(int rankPoint) const;
};
