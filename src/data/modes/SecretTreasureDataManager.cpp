/*
 * Keeps the saved record of the treasure run in memory and writes it back whole whenever a method
 * changes it. LoadDataSecretTreasure or SynchData has to run first, since the other methods use
 * the record without checking that there is one.
 */
#include "data/modes/SecretTreasureDataManager.h"

#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"
#include "sdk/app/GameRes.h"

namespace {

constexpr char FILE_DATA_SECRETTREASURE[] = "data_secret_treasure.eddaa";

}

void SecretTreasureDataManager::LoadDataSecretTreasure() {
  DbSecretTreasure = LoadOrNew<DataSecretTreasure>(FILE_DATA_SECRETTREASURE);
  DbSecretTreasure->Init();
}

void SecretTreasureDataManager::SaveDataSecretTreasure() const {
  SaveLoadUtil::SaveData(*DbSecretTreasure, FILE_DATA_SECRETTREASURE);
}

void SecretTreasureDataManager::SynchData(const DataUser& newData) {
  // The incoming record takes the place of the local one, and the save below also replaces the
  // file, so that the next load doesn't bring the old progress back.
  DbSecretTreasure = OrNew(newData.OtherData->secretTreasure);
  DbSecretTreasure->Init();
  SaveDataSecretTreasure();
}

void SecretTreasureDataManager::NextSecretTreasureLevel() {
  GameRes::IncreaseLevel(Level_type::Normal);
  ++DbSecretTreasure->level;
  SaveDataSecretTreasure();
}

void SecretTreasureDataManager::ConsumeFreeEntrance() {
  // At 0 nothing is changed or written, so entering can't push the count below zero: 1 becomes 0,
  // and a further call leaves it there.
  if (DbSecretTreasure->freeEntrance > 0) ResetFreeEntrance(DbSecretTreasure->freeEntrance - 1);
}

void SecretTreasureDataManager::ResetFreeEntrance(int toValue) {
  DbSecretTreasure->freeEntrance = toValue;
  SaveDataSecretTreasure();
}

void SecretTreasureDataManager::CompleteTutorial() {
  DbSecretTreasure->hasCompletedTutorial = true;
  SaveDataSecretTreasure();
}

void SecretTreasureDataManager::CompleteRedirectToMode() {
  DbSecretTreasure->hasCompletedRedirectToMode = true;
  SaveDataSecretTreasure();
}
