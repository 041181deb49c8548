#pragma once

#include "records/saved/DataUnit.h"

// The card of a tank in the lane battle. Its cost and cooldown follow from rarity and evolution, never from the level.
struct LevelCommanderTankInfor {
  DataTypeResource tankType;
  int tankManaCost = 0;
  int tankLevel = 0;
  int tankEvo = 0;
  float tankCd = 0;  // seconds

  static LevelCommanderTankInfor Of(const DataUnit& unit);
  // Of a tank that has the evolution which goes with its level.
  static LevelCommanderTankInfor AtLevel(const DataTypeResource& tank, int level);

  DataUnit Unit() const { return {.type = tankType, .level = tankLevel, .levelEvolution = tankEvo}; }
};
