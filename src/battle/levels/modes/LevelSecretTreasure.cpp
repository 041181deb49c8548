/*
 * Sets up a timed treasure battle from the current theme and hands the base class the countdown of
 * its own display, so uiGameplay has to be a UiSecretTreasureGameplay by the time Clock is called.
 */
#include "battle/levels/modes/LevelSecretTreasure.h"

#include "battle/drops/DropResManager.h"
#include "battle/hud/CountDown.h"
#include "battle/hud/UiSecretTreasureGameplay.h"
#include "battle/levels/LevelManager.h"

DESCRIBE(LevelSecretTreasure, LevelOnTheClock)

void LevelSecretTreasure::InitLevel() {
  constexpr int Music = 5;
  LevelManager& manager = *LevelManager::Instance();
  const DataThemeLevel& currentTheme = manager.GetThemeData();
  manager.SpawnBackground(currentTheme.bgId);
  Begin(currentTheme, Music);
  TakeWaves(manager.GenSecretTreasureWaveData(currentTheme));
  // TotalEnemy is read here, so this stays after the waves are generated and taken.
  DropResManager::Instance()->Init(manager.TotalEnemy);
  LevelBase::InitLevel();
}

engine::Ref<CountDown> LevelSecretTreasure::Clock() const {
  return uiGameplay.as<UiSecretTreasureGameplay>()->countDown;
}
