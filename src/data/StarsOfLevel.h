#pragma once

#include "data/DataManager.h"
#include "engine/At.h"

// How many difficulties of a campaign level the player has won. One that isn't open yet has no stars.
inline int StarsOfLevel(int level) {
  const std::vector<int>& stars = DataManager::Instance()->DbCampain->listProgressLevel;
  return engine::hasIndex(stars, level - 1) ? engine::at(stars, level - 1) : 0;
}
