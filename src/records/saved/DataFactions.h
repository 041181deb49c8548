#pragma once

#include "records/enums/Units.h"

// The tanks that stand in the open slots of a faction.
struct DataFaction {
  DESCRIBED(DataFaction)
  EFactionUnit type = EFactionUnit::Neutral;
  std::vector<std::int16_t> slot;  // tank ids; -1 for an empty slot
};

struct DataFactions {
  DESCRIBED(DataFactions)
  std::vector<DataFaction> data;
};
