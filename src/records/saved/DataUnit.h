#pragma once

#include "records/saved/DataDrone.h"
#include "records/saved/DataItem.h"

// A tank that the player owns, or a unit at a level.
struct DataUnit {
  DESCRIBED(DataUnit)
  DataTypeResource type;
  int level = 1;
  int levelEvolution = 1;
  std::uint8_t skin = 0;
  std::vector<std::uint8_t> listSkin{0};  // unlocked
  std::vector<DataItemRef> ListItem;      // worn
  std::uint8_t stateStory = 0;            // 1: the gift for reading its story was taken
  std::vector<DataDroneRef> drones;       // at most one

  // A copy with copies of the items, which shares the drone with this one.
  DataUnit Copy() const;
};
using DataUnitRef = std::shared_ptr<DataUnit>;
