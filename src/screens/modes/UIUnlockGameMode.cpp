/*
 * Announces newly opened modes and features, one page at a time. CheckShowNewMode runs through the
 * possible news in a fixed order, updates the progress data for the first that applies and opens
 * this screen at its page. ShowPage finds the page by its index in gameModeTab, so the order of
 * that list must agree with the numbers used by Init and the other Init methods. The buttons bound
 * in Setup then leave the battle and go to the matching place.
 */
#include "screens/modes/UIUnlockGameMode.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/modes/DungeonDataManager.h"
#include "data/modes/MinigameConfig.h"
#include "data/modes/MinigameDataManager.h"
#include "data/ranks/MilitaryManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "progression/drones/DroneManager.h"
#include "progression/TutorialManager.h"
#include "screens/drones/UISelectDrone.h"
#include "screens/results/LeaveBattle.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(UIUnlockGameMode, UIBase, gameModeTab, btnDungeon, btnSecretTreasure, btnPVP, btnGachaTank, btnGachaItem,
         btnDrawCard, btnOpenChest, btnBattleship, btnSelectDrone)

namespace {

UIUnlockGameMode& notice() {
  return *UIManager::Instance()->ShowUI<UIUnlockGameMode>(UIName::UnlockGameMode);
}

// Home, where a hand shows the entry of a minigame if that can be played now.
void pointAtHome(std::string_view entry) {
  // Must come first: the loop below looks for the entry in the main screen, which has to be active
  // by then.
  LeaveBattle();
  for (engine::Button* const button :
       UIManager::Instance()->GetUiActive(UIName::Main)->object().allBelow<engine::Button>()) {
    // An entry that is missing or can't be used gets no hand, and the player is simply left at
    // home.
    if (button->object().name != entry || !button->usable()) continue;
    UIManager::Instance()
        ->ShowUI<UiTutorial>(UIName::Tutorial)
        ->SetupTouch(*button->object().get<engine::Frame>(), -1, 0.5f);
  }
}

void openDrones() {
  // The battle is left before the picker is shown, and the picker is filled for the current tank
  // before its tutorial is set up.
  LeaveBattle();
  const auto picker = UIManager::Instance()->ShowUI<UISelectDrone>(UIName::UISelectDrone);
  picker->Init(DataManager::Instance()->GetCurrentDataUnit()->type.id, 0);
  picker->SetUpTutSelectDrone();
}

void openCommander() {
  LeaveBattle();
  UIManager::Instance()->ShowUI(UIName::SelectLevelCommander);
}

}

// The order of the branches is the priority. Only one notice appears for each call, so when two
// things open at the same win, the second waits for a later call. The result tells the caller
// whether a notice was shown.
bool UIUnlockGameMode::CheckShowNewMode(int level) {
  const DataManager& hub = *DataManager::Instance();
  TutorialManager& tutorial = *TutorialManager::Instance();
  const MinigameConfig& minigames = *ConfigStats::Instance()->minigameConfig;
  DataMinigame& played = *hub.minigameDataManager->DbMinigame;
  // The level that the win has opened. A minigame set to open at level 10 is thus announced after
  // level 9 is won.
  const int next = level + 1;
  // Drones are compared with the level just won, not with the next one.
  if (!tutorial.IsShowTutDrone() && level >= DroneManager::LevelOpenTut) {
    // Set before the notice is shown, so that this branch is passed over next time and the later
    // ones get their turn.
    tutorial.SetShowTutDrone(true);
    notice().InitSelectDrone();
  } else if (next >= ConfigStats::cfRpMilitaryRankUnlockPVP &&
             !hub.commanderDataManager->DbCommander->hasCompletedRedirectToMode) {
    hub.commanderDataManager->CompleteRedirectToMode();
    notice().Init(GameMode::Commander);
  } else if (MilitaryManager::Instance()->GetCurRank() >= ConfigStats::cfRpMilitaryRankUnlockDungeon() &&
             !hub.dungeonDataManager->DbDungeon->hasCompletedRedirectToMode) {
    hub.dungeonDataManager->CompleteRedirectToMode();
    notice().Init(GameMode::Dungeon);
  } else if (next >= minigames.minigameDrawCardOpenAtLevel && !played.showTutDrawCard) {
    MinigameDataManager::ShowTutMinigameDrawCard();
    notice().InitDrawCardFeature();
  } else if (next >= minigames.minigameOpenChestOpenAtLevel && !played.showTutOpenChest) {
    MinigameDataManager::ShowTutMinigameOpenChest();
    notice().InitOpenChestFeature();
  } else if (tutorial.IsTutBattleship(next)) {
    tutorial.SetTutorialBattleship(true);
    notice().InitBattleship();
  } else {
    return false;
  }
  return true;
}

void UIUnlockGameMode::Setup() {
  UIBase::Setup();
  BindClick(btnDungeon, this, [] { LeaveBattleFor(GameMode::Dungeon); });
  BindClick(btnSecretTreasure, this, [] { LeaveBattleFor(GameMode::SecretTreasure); });
  BindClick(btnPVP, this, openCommander);
  // The tank and the item page share one destination.
  BindClick(btnGachaTank, this, [] { LeaveBattle(UIName::GachaTab); });
  BindClick(btnGachaItem, this, [] { LeaveBattle(UIName::GachaTab); });
  BindClick(btnDrawCard, this, [] { pointAtHome("DrawCard"); });
  BindClick(btnOpenChest, this, [] { pointAtHome("OpenChest"); });
  BindClick(btnBattleship, this, [] { LeaveBattleFor(GameMode::Battleship); });
  BindClick(btnSelectDrone, this, openDrones);
}

void UIUnlockGameMode::Init(GameMode mode) {
  // For a mode without a page here, all pages are hidden and none is shown.
  constexpr int NoPage = -1;
  ShowPage(mode == GameMode::Dungeon          ? 0
           : mode == GameMode::SecretTreasure ? 1
           : mode == GameMode::Commander      ? 2
                                              : NoPage);
}

void UIUnlockGameMode::ShowPage(int page) {
  for (const auto& other : gameModeTab) other->hide();  // first, as several pages stand before the same place
  if (page >= 0) engine::at(gameModeTab, page)->show();
}
