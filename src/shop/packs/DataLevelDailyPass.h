#pragma once

#include "engine/Describe.h"
#include "records/enums/Battle.h"

class AbsIAPManager;

// How many levels of a mode the player has passed today.
struct DataLevelDailyPass {
  DESCRIBED(DataLevelDailyPass)
  GameMode mode = GameMode::Campain;
  int count = 0;
};

// Of every mode that has any.
std::vector<DataLevelDailyPass> GetDataLevelDailyPass(const AbsIAPManager& iapManager);
