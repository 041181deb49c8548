#pragma once

#include "records/DataTypeResource.h"

// A drone that the player owns.
struct DataDrone {
  DESCRIBED(DataDrone)
  std::int16_t id = 0;
  std::int16_t lv = 1;
  std::optional<DataTypeResource> equip;  // the tank that carries it
  std::int16_t count = 0;                 // tries since it last rose a level
  std::int16_t countFail = 0;             // tries that must fail first
};
using DataDroneRef = std::shared_ptr<DataDrone>;

struct DataUnlockDrone {
  DESCRIBED(DataUnlockDrone)
  std::int16_t id = 0;
  std::int16_t ads = 0;  // watched toward unlocking it
};
using DataUnlockDroneRef = std::shared_ptr<DataUnlockDrone>;

struct DataDroneSystem {
  DESCRIBED(DataDroneSystem)
  std::vector<DataDroneRef> droneOwner;
  std::vector<DataUnlockDroneRef> unlock;
  bool isTut = false;  // drones have been introduced
};
