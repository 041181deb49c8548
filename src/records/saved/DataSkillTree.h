#pragma once

#include "records/KeyValue.h"

// How far the player has come on the path of the skill tree.
struct DataSkillTree {
  DESCRIBED(DataSkillTree)
  int curIdx = 0;                                                        // the node; their count once all are done
  int curState = 0;                                                      // the stage to unlock next in it
  std::vector<KeyValue<int, std::uint8_t>> listCountDailyAdsCystalBlue;  // by crystal offer: ads watched today
};
