/*
 * Keeps the tutorial's progress as numbers in DataManager, apart from the drone hint, whose flag
 * lies with DroneManager. The main tutorial is a step that EndTut() moves on by one, after which
 * SkipWonLevels() passes over steps the campaign has already outrun. The hints on the controls and
 * the battleship have flags of their own.
 */
#include "progression/TutorialManager.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "progression/drones/DroneManager.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(TutorialManager, engine::Component)

// A player who is past the first level needs no hints on the controls.
void TutorialManager::onStarted() {
  const auto& campaign = *DataManager::Instance()->DbCampain;
  const bool firstLevelWon = !campaign.listProgressLevel.empty() && campaign.listProgressLevel.front() > 0;
  if (campaign.Level > 1 || firstLevelWon) EndTutCampain();
  SkipWonLevels();
}

// A player may be further in the campaign than in the tutorial. He gets what the step gives without winning again.
void TutorialManager::SkipWonLevels() {
  const auto hub = DataManager::Instance();
  // Level above 2 means that level 2 is won. The chest is given before the step ends, since this
  // condition guards the reward and no longer holds afterwards.
  if (IsTut(ETutorialStep::WinLevel2) && hub->DbCampain->Level > 2) {
    hub->AddRes(LogServer::WinCampain, {FirstChest()});
    EndTut(ETutorialStep::WinLevel2);
  }
  EndTut(ETutorialStep::WinLevel3, hub->DbCampain->Level > 3);
}

int TutorialManager::StepTutorial() const {
  return DataManager::Instance()->GetIntValue(EKeyInt::step_tutorial);
}
void TutorialManager::SetStepTutorial(int step) {
  DataManager::Instance()->SetIntValue(EKeyInt::step_tutorial, step);
}
void TutorialManager::EndTut(ETutorialStep step, bool otherCondition) {
  // Ending a step that isn't the current one changes nothing, so callers needn't check first.
  if (!IsTut(step) || !otherCondition) return;
  SetStepTutorial(static_cast<int>(step) + 1);
  // The next step may be won already too: at level 5, ending WinLevel2 can lead straight on
  // through WinLevel3. The calls stop at the first step that isn't won.
  SkipWonLevels();
}

bool TutorialManager::IsTutCampain() const {
  return DataManager::Instance()->GetIntValue(EKeyInt::step_tutorial_campain) == 0;
}
void TutorialManager::EndTutCampain() {
  if (IsTutCampain()) DataManager::Instance()->SetIntValue(EKeyInt::step_tutorial_campain, 1);
}

bool TutorialManager::IsTutBattleship(int level) const {
  // Due only above the unlocking level, not at it, and until the flag is set.
  return level > ConfigStats::cfLvUnlockBattleship() && !IsTutorialBattleship();
}
bool TutorialManager::IsTutorialBattleship() const {
  return DataManager::Instance()->GetIntValue(EKeyInt::tut_battleship) == 1;
}
void TutorialManager::SetTutorialBattleship(bool shown) {
  DataManager::Instance()->SetIntValue(EKeyInt::tut_battleship, shown ? 1 : 0);
}

bool TutorialManager::IsShowTutDrone() const {
  return DroneManager::Instance()->dataSystemDrone->isTut;
}
void TutorialManager::SetShowTutDrone(bool shown) {
  const auto drones = DroneManager::Instance();
  drones->dataSystemDrone->isTut = shown;
  // The flag is part of the drones' own data, so it is saved through their manager.
  drones->SaveDataDroneOwner();
}
