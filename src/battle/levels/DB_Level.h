#pragma once

#include <optional>
#include <string>
#include <vector>

#include "records/saved/DataUnit.h"
#include "records/Stats.h"

// One unit that a level places. The numbers aren't in the file: they follow from the level and its difficulty.
struct DB_EnemyWave {
  DESCRIBED(DB_EnemyWave)
  engine::Vec2 pos;  // in the world
  DataTypeResource type;

  DataUnitRef data;
  Stats stats;
};

struct DB_Wave {
  DESCRIBED(DB_Wave)
  std::vector<DB_EnemyWave> listEnemy;  // only these have to be beaten
  std::vector<DB_EnemyWave> listSubEnemy;
  std::vector<DB_EnemyWave> listObs;
};

// A level of the campaign, as its file tells it.
struct DB_Level {
  DESCRIBED(DB_Level)
  std::int16_t themeId = 0;  // of its background and its ground
  std::vector<DB_Wave> listWave;
  std::vector<engine::Vec2> listPointSpawn;  // each wave comes when the player reaches the next of these
  std::vector<std::int16_t> moduls;          // pieces of ground, from left to right

  std::vector<engine::Vec2> listPosModul;  // where they stand; follows from how they join

  // Reads the file anew each time, because a battle uses the record up. Nothing when there is no such file.
  static std::optional<DB_Level> Load(const std::string& path);
  static DB_Level Plain();  // stands in for a file, or for ground, that is missing
};
