/*
 * Drives the panel of one tower. Init decides whether the tower can be entered, shows the lock or
 * the stage, settles which tank goes in and selects the player's current level. SelectLevel is
 * where a level change happens: the arrows go through it, and it refreshes the rewards, the
 * opponent and the arrows together. The play button and the tank picker both end in
 * PlayTowerOfTrials, which starts the selected level through a scene change. Init and
 * PlayTowerOfTrials each ask Towers whether the mode is open, because that can change while the
 * panel is on view.
 */
#include "screens/modes/SelectTowerOfTrialsComponent.h"

#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelSO.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/ModeConfigs.h"
#include "data/modes/TowerOfTrialsDataManager.h"
#include "data/modes/Towers.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/Portrait.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Owned.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/modes/UiSelectTank.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(SelectTowerOfTrialsComponent, engine::Component, towerType, listRes, levelText, bossPreview, lockScreen,
         stagePanel, nextLevelButton, previousLevelButton, playButton, selectTankButton, lockButton, imgTank, lockText,
         lockDesNotOpened, lockDesNoTankCompatible)

namespace {

TowerOfTrialsDataManager& progress() {
  return *DataManager::Instance()->towerOfTrialsDataManager;
}

// Compares tanks by the power worked out from their owned stats; on a tie the first in the list
// wins. The list must not be empty, as the iterator found is dereferenced, and its tanks must be
// owned.
DataTypeResource strongest(const std::vector<DataTypeResource>& tanks) {
  return *std::ranges::max_element(tanks, {}, [](const DataTypeResource& tank) {
    return ConfigStats::GetPower(ConfigStats::GetPlayerStats(*DataManager::Instance()->GetOwned(tank), false));
  });
}

}

void SelectTowerOfTrialsComponent::onCreated() {
  BindClick(nextLevelButton, this, &SelectTowerOfTrialsComponent::NextLevel);
  BindClick(previousLevelButton, this, &SelectTowerOfTrialsComponent::PreviousLevel);
  BindClick(playButton, this, &SelectTowerOfTrialsComponent::PlayTowerOfTrials);
  BindClick(selectTankButton, this, &SelectTowerOfTrialsComponent::OnSelectTankButtonClicked);
  BindClick(lockButton, this, &SelectTowerOfTrialsComponent::OnLockButtonClicked);
}

void SelectTowerOfTrialsComponent::Init() {
  isPlay = false;
  const bool hasTankCompatible = !Towers::TanksFor(towerType).empty();
  const bool canEnter = hasTankCompatible && Towers::IsModeOpen(towerType);
  lockKey = hasTankCompatible ? lockDesNotOpened : lockDesNoTankCompatible;
  UIExtention::SetText(lockText, lockKey);
  lockScreen->setActive(!canEnter);
  stagePanel->setActive(canEnter);
  // Runs only for a tower with at least one compatible tank, which is what strongest needs.
  if (canEnter) SetInitialTankForTower();
  SelectLevel(progress().CurrentTowerOfTrialsLevel(towerType));
}

// A tank that was chosen for one climb only gives its place back to the one that the player drives, or else to the
// strongest. A remembered one can be gone too, after another device's account has been taken over.
void SelectTowerOfTrialsComponent::SetInitialTankForTower() const {
  const DataManager& hub = *DataManager::Instance();
  const auto chosen = progress().SelectedTank(towerType);
  if (!chosen || !hub.IsOwned(*chosen) || !progress().IsRemembered(towerType)) {
    const std::vector<DataTypeResource> tanks = Towers::TanksFor(towerType);
    const DataTypeResource current = hub.GetCurrentDataUnit()->type;
    const DataTypeResource usual = std::ranges::count(tanks, current) > 0 ? current : strongest(tanks);
    // Stored only when the choice really changes. The false marks it as not remembered, so a later
    // Init weighs the current tank again.
    if (chosen != usual) progress().SelectTowerTank(usual, towerType, false);
  }
  UIExtention::SetSprite(imgTank, PortraitOf(*CharacterManager::GetOwnedOrNew(*progress().SelectedTank(towerType))));
}

void SelectTowerOfTrialsComponent::SelectLevel(int level) {
  constexpr std::size_t MostRewards = 6;
  currentSelectedLevel = level;
  UIExtention::SetText(levelText, "stage_x", level);
  auto rewards = ConfigStats::Instance()->towerOfTrialsLevelConfig->PossibleDropResourceList(level, towerType);
  // The min keeps resize from lengthening a short list with blank rewards.
  rewards.resize(std::min(rewards.size(), MostRewards));
  listRes->Init(rewards);
  // The more rewards, the smaller the row: one gives 0.5 + 0.15 * 4 = 1.1, five give 0.5, and the
  // maximum of six gives 0.35.
  const float scale = 0.5f + 0.15f * static_cast<float>(5 - engine::countOf(rewards));
  listRes->object().setLocalScale({scale, scale});

  PreviewBoss(level);
  ValidateNavigateLevelButton();
}

void SelectTowerOfTrialsComponent::PreviewBoss(int level) {
  const DataWaveLevel& floor = *LevelManager::Instance()->_dataLevel->GetTowerOfTrialsDataWaveLevel(level, towerType);
  // The first enemy of the last wave stands for the whole floor, so the floor needs at least one
  // wave, and that wave an enemy.
  bossPreview->ShowFoe(floor.waves.back().mainWave.idEnemy.at(0));
  bossPreview->Cheer();
}

void SelectTowerOfTrialsComponent::ValidateNavigateLevelButton() {
  // Keeps the selection between 1 and the level the player has reached; NextLevel and
  // PreviousLevel have no check of their own.
  nextLevelButton->setUsable(currentSelectedLevel < progress().CurrentTowerOfTrialsLevel(towerType));
  previousLevelButton->setUsable(currentSelectedLevel > 1);
}

// The tower may have opened at midnight, before the player's eyes.
void SelectTowerOfTrialsComponent::OnLockButtonClicked() {
  // Init renews both the lock and lockKey, so the toast appears only if the tower is still shut,
  // and with the current reason.
  Init();
  if (lockScreen->active()) ShowToast(lockKey);
}

void SelectTowerOfTrialsComponent::OnSelectTankButtonClicked() {
  if (isPlay) return;
  const auto picker = UIManager::Instance()->ShowUI<UiSelectTank>(UIName::SelectTank);
  picker->SelectTankByFaction(towerType);
  picker->OnConfirmTankCallback(engine::owned(this, &SelectTowerOfTrialsComponent::OnSelectTankAndEnterGame));
}

void SelectTowerOfTrialsComponent::OnSelectTankAndEnterGame(const DataTypeResource& tank, bool isRemembered) {
  progress().SelectTowerTank(tank, towerType, isRemembered);
  PlayTowerOfTrials();
}

void SelectTowerOfTrialsComponent::PlayTowerOfTrials() {
  // A second tap during the scene change ends here. If the tower turns out to be closed, Init
  // clears the flag again by way of OnLockButtonClicked.
  if (std::exchange(isPlay, true)) return;
  if (!Towers::IsModeOpen(towerType)) return OnLockButtonClicked();  // it has closed at midnight
  if (!progress().DbTowerOfTrials->hasCompletedTutorial) progress().CompleteTutorial();
  GameManager::Instance()->gameMode = GameMode::TowerOfTrials;
  // Level and tower are captured by value, so the callback doesn't depend on this component still
  // being there.
  UIManager::Instance()->ChangeScene([level = currentSelectedLevel, tower = towerType] {
    LevelManager::Instance()->StartTowerOfTrialsLevel(level, tower);
  });
}
