#pragma once

#include "engine/Describe.h"

struct TankCardInfo {
  DESCRIBED(TankCardInfo)
  int id = 0;  // of the tank
  std::string activeCard, inactiveCard;
};

// How the cards of the commander battle look.
struct TankCardConfig {
  DESCRIBED(TankCardConfig)
  std::vector<TankCardInfo> listTankCard;
};
