/*
 * Runs one tower battle with the tank chosen for that tower. InitLevel resolves the tank and theme
 * from towerOfTrialsType, then hands the waves to the base class. Once the boss has spawned, it is
 * remembered in bossCharacter, which the second tick uses to freeze it and the player's respawn to
 * free it.
 */
#include "battle/levels/modes/LevelTowerOfTrials.h"

#include "battle/drops/DropResManager.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/DataManager.h"
#include "data/modes/TowerOfTrialsDataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"

DESCRIBE(LevelTowerOfTrials, LevelOfWaves)

ETowerType LevelTowerOfTrials::CurrentTower() {
  // The cast gives null when the current level is of another type, hence the fallback to TowerAll.
  const auto battle = LevelManager::Instance()->currentLevel.as<LevelTowerOfTrials>();
  return battle ? battle->towerOfTrialsType : ETowerType::TowerAll;
}

void LevelTowerOfTrials::InitLevel() {
  constexpr int Music = 6;
  LevelManager& manager = *LevelManager::Instance();
  const DataManager& hub = *DataManager::Instance();
  // value() throws if no tank is selected for this tower, so a choice has to exist before the
  // level starts.
  dataUnit = hub.GetOwned(hub.towerOfTrialsDataManager->SelectedTank(towerOfTrialsType).value());
  const DataThemeLevel& currentTheme = manager.GetTowerOfTrialsThemeData(towerOfTrialsType);
  manager.SpawnBackground(currentTheme.bgId);
  Begin(currentTheme, Music);
  TakeWaves(manager.GenTowerOfTrialsWaveData(currentTheme));
  DropResManager::Instance()->Init(manager.TotalEnemy);
  LevelBase::InitLevel();
}

// A tank of the player's kinds counts as one too, also when it has been captured.
bool LevelTowerOfTrials::IsBoss(const DataTypeResource& unit) const {
  return unit.resType != RES_type::Char_Enemy ||
         DataManager::Instance()->dbCharacter().GetEnemyType(unit) == EEnemyType::MiniBoss;
}

// The opponent is quicker than usual, and comes closer before it stops.
void LevelTowerOfTrials::OnBossSpawned(BaseCharacter& boss) {
  bossCharacter = &boss;
  boss.ModifyStats({.MoveSpeedRate = 1.5f, .MainAtkRangeRate = 0.5f});
}

void LevelTowerOfTrials::OnSecondChange() {
  // Until OnBossSpawned has run there is nobody to freeze, so earlier waves move as usual.
  if (bossCharacter && gameState() != GameState::PAUSE) bossCharacter->FreezeMove();
  LevelOfWaves::OnSecondChange();
}

void LevelTowerOfTrials::RespawnPlayer() {
  if (bossCharacter) bossCharacter->UnFreezeMove();
  LevelOfWaves::RespawnPlayer();
}
