/*
 * Switches between the pages of the game modes and keeps the red dots on their tabs up to date.
 * Nearly everything goes through SelectMode, which turns one page on and the others off, shows it
 * and then checks the dots again. The dots come from HasNoti, which asks each mode's own data.
 * Showing and hiding the screen also changes the music.
 */
#include "screens/modes/UiSelectMode.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/ModeEntry.h"
#include "data/modes/TowerOfTrialsDataManager.h"
#include "engine/interface/Button.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "progression/drones/DroneManager.h"
#include "progression/TutorialManager.h"
#include "screens/campaign/UiSelectLevel.h"
#include "widgets/ButtonSprite.h"

DESCRIBE(SelectModeUIComponent, void, gameMode, button, selectLevelUI, background, notis)
DESCRIBE(UiSelectMode, UIBase, modeComponents, selectModeButtonState)

namespace {

// A mode has a red dot until its first visit, and later whenever the player can enter.
bool CanEnter(const ModeEntry& mode) {
  // Once the first visit is done, ConfigStats::NotiGameMode decides: if it is off, a player with
  // tickets gets no dot.
  return ModeEntry::IsOpen() && mode.CanEnter() && (!mode.HasCompletedTutorial() || ConfigStats::NotiGameMode);
}

bool HasNoti(GameMode mode) {
  const auto hub = DataManager::Instance();
  switch (mode) {
    case GameMode::Dungeon:
    case GameMode::SecretTreasure:
      return CanEnter(ModeEntry(mode));
    case GameMode::Battleship:
      return DroneManager::Instance()->HasNotiBattleship();
    case GameMode::TowerOfTrials:
      // The towers have a dot only until their first visit, and not while the tutorial is at the
      // first battle.
      return !hub->towerOfTrialsDataManager->DbTowerOfTrials->hasCompletedTutorial &&
             !TutorialManager::Instance()->IsTut(ETutorialStep::FirstBattle);
    default:
      return false;
  }
}

}

void UiSelectMode::Setup() {
  UIBase::Setup();
  for (const SelectModeUIComponent& tab : modeComponents) {
    // The mode is copied into the callback, so a click doesn't depend on the loop's reference.
    BindClick(tab.button, this, [this, mode = tab.gameMode] { SelectMode(mode); });
  }
}

void UiSelectMode::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  SelectMode(GameMode::Campain);
  AudioManager::Instance()->PlayMusicUISelectMode();
}

void UiSelectMode::RefreshUI() {
  CheckNotiStatus();
  for (const SelectModeUIComponent& tab : modeComponents) {
    // Hidden pages are passed over; they get a Show of their own when their tab is chosen.
    if (tab.selectLevelUI->object().active()) tab.selectLevelUI->RefreshUI();
  }
}

void UiSelectMode::Hide(bool hasShowOutAnim) {
  AudioManager::Instance()->PlayMusicBgUI();
  UIBase::Hide(hasShowOutAnim);
}

void UiSelectMode::CheckNotiStatus() {
  for (const SelectModeUIComponent& tab : modeComponents) {
    for (const auto& dot : tab.notis) dot->setActive(HasNoti(tab.gameMode));
  }
}

engine::Ref<UIBase> UiSelectMode::SelectMode(GameMode mode) {
  engine::Ref<UIBase> page;
  for (const SelectModeUIComponent& tab : modeComponents) {
    const bool isChosen = tab.gameMode == mode;
    tab.selectLevelUI->object().setActive(isChosen);
    tab.background->setActive(isChosen);
    SetButtonSprite(tab.button, selectModeButtonState, isChosen);
    if (isChosen) page = tab.selectLevelUI;
  }
  // Waits until the loop is done, so that the page is active and the others are off when its Show
  // runs. If no tab has the mode, every page ends up hidden and the result is empty.
  if (page) page->Show();
  CheckNotiStatus();  // a page may have opened its mode
  return page;
}

void UiSelectMode::SelectLevelCampaign(int level) {
  // SelectMode shows the page first and the level is picked afterwards. The result is used
  // directly, so a campaign tab with a UiSelectLevel page must exist.
  SelectMode<UiSelectLevel>(GameMode::Campain)->SelectLevel(level);
}

void UiSelectMode::RefreshUIMode(GameMode mode) {
  const auto tab = std::ranges::find(modeComponents, mode, &SelectModeUIComponent::gameMode);
  // Unlike RefreshUI, this refreshes the page even while it is hidden. A mode without a tab only
  // gets the dots checked.
  if (tab != modeComponents.end()) tab->selectLevelUI->RefreshUI();
  CheckNotiStatus();
}
