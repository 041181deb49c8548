#include "screens/results/LeaveBattle.h"

#include "battle/levels/LevelManager.h"
#include "framework/ui/UIManager.h"
#include "screens/modes/UiSelectMode.h"

void LeaveBattle(UIName page) {
  UIManager::Instance()->HideAll();
  LevelManager::Instance()->ClearCurrentLevel();
  UIManager::Instance()->ShowUI(page);
}

void LeaveBattleFor(GameMode mode) {
  LeaveBattle();
  UIManager::Instance()->ShowUI<UiSelectMode>(UIName::SelectMode)->SelectMode(mode);
}
