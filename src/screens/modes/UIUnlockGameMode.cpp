#include "screens/modes/UIUnlockGameMode.h"

#include "battle/levels/LevelManager.h"
#include "engine/interface/Button.h"
#include "framework/ui/UIManager.h"
#include "screens/modes/UiSelectMode.h"

DESCRIBE(UIUnlockGameMode, UIBase, gameModeTab, btnDungeon, btnSecretTreasure, btnPVP)

void UIUnlockGameMode::Setup() {
  UIBase::Setup();
  btnDungeon->clicked.add(this, [this] { GoTo(GameMode::Dungeon); });
  btnSecretTreasure->clicked.add(this, [this] { GoTo(GameMode::SecretTreasure); });
  btnPVP->clicked.add(this, [this] {
    GoHome();
    UIManager::Instance()->ShowUI(UIName::SelectLevelCommander);
  });
}

void UIUnlockGameMode::Init(GameMode mode) {
  constexpr GameMode Pages[] = {GameMode::Dungeon, GameMode::SecretTreasure, GameMode::Commander};
  for (std::size_t i = 0; i < gameModeTab.size(); ++i) gameModeTab[i]->setActive(Pages[i] == mode);
}

void UIUnlockGameMode::GoHome() {
  PlayClickBtnFx();
  UIManager::Instance()->HideAll();
  LevelManager::Instance()->ClearCurrentLevel();
  UIManager::Instance()->ShowUI(UIName::Main);
}

void UIUnlockGameMode::GoTo(GameMode mode) {
  GoHome();
  UIManager::Instance()->ShowUI<UiSelectMode>(UIName::SelectMode)->SelectMode(mode);
}
