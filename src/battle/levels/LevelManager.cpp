#include "battle/levels/LevelManager.h"

#include "engine/drawing/Camera.h"

DESCRIBE(LevelManager, engine::Component, _dataBossCampain, MaxLevelData, MaxLevelDataStart, LevelModify, warningPref,
         goAheadPref, rightCheckSpawnModules, leftCheckSpawnModules)

void LevelManager::GetMoveRate(const DataUnit& unit, float& backward, float& forward) const {
  const bool isPlayers = unit.type.resType == RES_type::Char_Player;
  backward = isPlayers ? MoveBackwardRate : 2.5f;
  forward = isPlayers ? MoveForwardRate : 1;
}

// At the edge where the danger comes from.
void LevelManager::SpawnWarning() {
  const auto camera = engine::World::find<engine::Camera>();
  if (!camera || !warningPref) return;
  const engine::Vec2 corner = camera->visible().max;
  const auto warning = engine::instantiate(warningPref, &camera->object(), {.position = {{corner.x - 4, corner.y / 3}}});
  warning->setLocalScale({2.25f, 2.25f});
  warning->destroyAfter(2);
}
