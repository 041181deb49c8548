#pragma once

#include "battle/levels/LevelFromFile.h"
#include "battle/levels/LevelManager.h"

// Cuts the campaign's battle that is being fought down to its last wave, which comes at once.
inline void callLastWave() {
  DB_Level& level = LevelManager::Instance()->currentLevel.as<LevelFromFile>()->dbLevel;
  level.listWave = {level.listWave.back()};
  level.listPointSpawn = {{-100, 0}};
}
