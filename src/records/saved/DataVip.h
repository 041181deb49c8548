#pragma once

#include "engine/Describe.h"

struct DataStateVip {
  DESCRIBED(DataStateVip)
  int vip = 0;             // which gift, from 0
  std::uint8_t state = 0;  // 1: taken
};

// The player's VIP level and the points toward the next one.
struct DataVip {
  DESCRIBED(DataVip)
  int vip = 0;
  int pointVip = 0;
  std::vector<DataStateVip> state;
};
