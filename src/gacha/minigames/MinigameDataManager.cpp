/*
 * Holds the saved record of the small games and writes it back whole after each change made here.
 * LoadDataMinigame or SynchData has to fill DbMinigame before the rest is used, since the other
 * methods dereference it. Other code reaches the record through Record(), changes it and then
 * calls Save().
 */
#include "gacha/minigames/MinigameDataManager.h"

#include "data/DataManager.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

namespace {
constexpr char FILE_DATA_MINIGAME[] = "data_minigame.eddaa";
}

DataMinigame& MinigameDataManager::Record() {
  return *DataManager::Instance()->minigameDataManager->DbMinigame;
}

void MinigameDataManager::Save() {
  DataManager::Instance()->minigameDataManager->SaveDataMinigame();
}

void MinigameDataManager::LoadDataMinigame() {
  DbMinigame = LoadOrNew<DataMinigame>(FILE_DATA_MINIGAME);
}

void MinigameDataManager::SaveDataMinigame() const {
  SaveLoadUtil::SaveData(*DbMinigame, FILE_DATA_MINIGAME);
}

// minigame12SlotDailyReceivedCount stays as it is, so it can run on over the days until
// ClearData12Slot sets it to 0.
void MinigameDataManager::OnNewDay() {
  DbMinigame->slotMachineAdsWatched = DbMinigame->rollDiceAdsWatched = 0;
  DbMinigame->buySlotMachinePack = DbMinigame->buyRollDicePack = false;
  DbMinigame->minigame12SlotDailyReceived = false;
  SaveDataMinigame();
}

void MinigameDataManager::ClearDataRollDice() {
  DbMinigame->completedRoundMinigameRollDice = DbMinigame->currentRollDiceIndex = 0;
  DbMinigame->showPromoRollDicePack = false;
  SaveDataMinigame();
}

void MinigameDataManager::ClearDataSlotMachine() {
  DbMinigame->showPromoSlotMachinePack = false;
  SaveDataMinigame();
}

void MinigameDataManager::ClearData12Slot() {
  DbMinigame->claimedMinigame12Slot.clear();
  DbMinigame->minigame12SlotDailyReceivedCount = 0;
  DbMinigame->minigame12SlotDailyReceived = false;
  SaveDataMinigame();
}

// DbMinigame is pointed at another record here, so a reference taken from Record() earlier must
// not be used afterwards.
void MinigameDataManager::SynchData(const DataUser& newData) {
  DbMinigame = OrNew(newData.OtherData->minigame);
  SaveDataMinigame();
}
