/*
 * Takes the player from a battle back to the menus. Old screens close before the level is cleared,
 * and the page opens last, or HideAll would close it too.
 */
#include "screens/results/LeaveBattle.h"

#include "battle/levels/LevelManager.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/UIManager.h"
#include "screens/modes/UiSelectMode.h"

void LeaveBattle(UIName page) {
  UIManager::Instance()->HideAll();
  LevelManager::Instance()->ClearCurrentLevel();
  AudioManager::Instance()->PlayMusicBgUI();
  UIManager::Instance()->ShowUI(page);
}

void LeaveBattleFor(GameMode mode) {
  LeaveBattle();
  UIManager::Instance()->ShowUI<UiSelectMode>(UIName::SelectMode)->SelectMode(mode);
}
