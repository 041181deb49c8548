/*
 * Keeps one dungeon record in memory and writes the whole of it to its file after each change.
 * LoadDataDungeon or SynchData has to run before the other methods, which dereference DbDungeon
 * unchecked. Both pass the record through Init, which reads ConfigStats, so the configuration must
 * be there first.
 */
#include "data/modes/DungeonDataManager.h"

#include "data/ConfigStats.h"
#include "data/modes/ModeConfigs.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"
#include "sdk/app/GameRes.h"

namespace {

constexpr char FILE_DATA_DUNGEON[] = "data_dungeon.eddaa";

float baseDropRate() {
  return ConfigStats::Instance()->dungeonLevelConfig->baseRedGemDropRate;
}

}

void DungeonDataManager::LoadDataDungeon() {
  DbDungeon = LoadOrNew<DataDungeon>(FILE_DATA_DUNGEON);
  Init();
}

void DungeonDataManager::Init() {
  if (DbDungeon->level == 0) DbDungeon->level = 1;
  // A rate of 0 counts as unset and gets the configured base. A rate already raised by misses
  // survives a reload.
  if (DbDungeon->currentRedGemDropRate == 0) DbDungeon->currentRedGemDropRate = baseDropRate();
}

void DungeonDataManager::SaveDataDungeon() const {
  SaveLoadUtil::SaveData(*DbDungeon, FILE_DATA_DUNGEON);
}

void DungeonDataManager::SynchData(const DataUser& newData) {
  DbDungeon = OrNew(newData.OtherData->dungeon);
  // Runs before the save, so that the file receives the filled-in level and rate.
  Init();
  SaveDataDungeon();
}

void DungeonDataManager::NextDungeonLevel() {
  GameRes::IncreaseLevel(Level_type::Normal);
  ++DbDungeon->level;
  SaveDataDungeon();
}

void DungeonDataManager::ConsumeFreeEntrance() {
  // At 0 nothing changes and nothing is written, so the count can't be taken below zero here.
  if (DbDungeon->freeEntrance > 0) ResetFreeEntrance(DbDungeon->freeEntrance - 1);
}

void DungeonDataManager::ResetFreeEntrance(int toValue) {
  DbDungeon->freeEntrance = toValue;
  SaveDataDungeon();
}

void DungeonDataManager::IncreaseDropRate(float increaseRate) {
  // There is no upper limit. TryGetRedGem compares the rate with a draw from 0 to 1, so above 1
  // the next draw is a sure hit.
  DbDungeon->currentRedGemDropRate += increaseRate;
  SaveDataDungeon();
}

void DungeonDataManager::ResetDropRate() {
  DbDungeon->currentRedGemDropRate = baseDropRate();
  SaveDataDungeon();
}

void DungeonDataManager::CompleteTutorial() {
  DbDungeon->hasCompletedTutorial = true;
  SaveDataDungeon();
}

void DungeonDataManager::CompleteRedirectToMode() {
  DbDungeon->hasCompletedRedirectToMode = true;
  SaveDataDungeon();
}
