/*
 * Has the open screens hidden before it starts the level, so that no menu lies over the battle.
 */
#include "battle/levels/GameController.h"

#include "battle/levels/LevelManager.h"
#include "framework/ui/UIManager.h"

DESCRIBE(GameController, engine::Component, StartGame)

void GameController::StartGame(int level, ELevelDiff diff) {
  IsSecondChange = false;
  UIManager::Instance()->HideAll();
  LevelManager::Instance()->StartLevel(level, diff);
}
