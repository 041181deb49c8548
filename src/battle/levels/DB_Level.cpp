/*
 * Reads a level's record from its JSON file, or gives nothing when there is none.
 */
#include "battle/levels/DB_Level.h"

#include <nlohmann/json.hpp>

#include "engine/Content.h"

DESCRIBE(DB_EnemyWave, void, pos, type)
DESCRIBE(DB_Wave, void, listEnemy, listSubEnemy, listObs)
DESCRIBE(DB_Level, void, themeId, listWave, listPointSpawn, moduls)

std::optional<DB_Level> DB_Level::Load(const std::string& path) {
  const auto file = engine::Content::json(path);
  return file ? std::optional(engine::fromJson<DB_Level>(*file)) : std::nullopt;
}

DB_Level DB_Level::Plain() {
  // Throws if even this level is missing, so its file has to be there.
  return Load("DataLevel/Default/InGame/level_0").value();
}
