/*
 * Stores the player's progress in the small games and writes the whole record after each change.
 * The static methods reach the record through the DataManager hub, while the others work on the
 * DbMinigame of their own object. The hub must therefore hold a manager with a loaded record
 * before a static setter is called. OnNewDay clears what counts by day, and BeginEvent clears what
 * belongs to one event.
 */
#include "data/modes/MinigameDataManager.h"

#include "data/DataManager.h"
#include "framework/MGTime.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

namespace {
constexpr char FILE_DATA_MINIGAME[] = "data_minigame.eddaa";
}

DataMinigame& MinigameDataManager::Record() {
  // Loading or synchronising replaces the record, so fetch this reference anew for each use
  // instead of keeping it.
  return *DataManager::Instance()->minigameDataManager->DbMinigame;
}

void MinigameDataManager::Save() {
  DataManager::Instance()->minigameDataManager->SaveDataMinigame();
}

void MinigameDataManager::ShowTutMinigameDrawCard() {
  Record().showTutDrawCard = true;
  Save();
}

void MinigameDataManager::ShowTutMinigameOpenChest() {
  Record().showTutOpenChest = true;
  Save();
}

void MinigameDataManager::SetLastTimeOpenChest(std::int64_t time) {
  Record().lastTimeOpenChest = time;
  Save();
}

void MinigameDataManager::SetLastTimeDrawCard(std::int64_t time) {
  Record().lastTimeDrawCard = time;
  Save();
}

void MinigameDataManager::SetLastTimePurchaseRollDicePack(std::int64_t time) {
  Record().lastTimePurchaseRollDicePack = time;
  Save();
}

void MinigameDataManager::SetLastTimePurchaseSlotMachinePack(std::int64_t time) {
  Record().lastTimePurchaseSlotMachinePack = time;
  Save();
}

void MinigameDataManager::SetCurrentRollDiceIndex(int index) {
  Record().currentRollDiceIndex = index;
  Save();
}

void MinigameDataManager::CompleteRoundMinigameRollDice() {
  ++Record().completedRoundMinigameRollDice;
  Save();
}

void MinigameDataManager::RolledMinigame12Slot(int idx) {
  // The cell is added without a look for duplicates: passing the same index twice stores it twice.
  // The list grows until a Halloween event begins.
  Record().claimedMinigame12Slot.push_back(idx);
  Save();
}

void MinigameDataManager::ReceiveDailyReward12Slot() {
  // The flag lasts until the next day, but the count goes on through the whole event.
  Record().minigame12SlotDailyReceived = true;
  ++Record().minigame12SlotDailyReceivedCount;
  Save();
}

void MinigameDataManager::LoadDataMinigame() {
  DbMinigame = LoadOrNew<DataMinigame>(FILE_DATA_MINIGAME);
}

void MinigameDataManager::SaveDataMinigame() const {
  SaveLoadUtil::SaveData(*DbMinigame, FILE_DATA_MINIGAME);
}

void MinigameDataManager::OnNewDay() {
  // A visit that was made while the clock was far ahead must not keep its game closed until then.
  for (std::int64_t* const visit : {&DbMinigame->lastTimeOpenChest, &DbMinigame->lastTimeDrawCard}) {
    *visit = std::min(*visit, MGTime::GetUtcTime());
  }
  // The daily reward's flag is cleared below with these, while its running count is left for
  // BeginEvent.
  DbMinigame->slotMachineAdsWatched = DbMinigame->rollDiceAdsWatched = 0;
  DbMinigame->buySlotMachinePack = DbMinigame->buyRollDicePack = false;
  DbMinigame->minigame12SlotDailyReceived = false;
  SaveDataMinigame();
}

void MinigameDataManager::BeginEvent(EEventName name) {
  // Only the fields of the named event's game are reset, so progress in the others is kept. An
  // event without a branch here changes nothing, though the record is still saved.
  if (name == EEventName::RollDice) {
    // Rounds and position go back together, since the rewards for rounds and tiles are looked up
    // by such numbers.
    DbMinigame->completedRoundMinigameRollDice = DbMinigame->currentRollDiceIndex = 0;
    DbMinigame->showPromoRollDicePack = false;
  } else if (name == EEventName::SlotMachine) {
    DbMinigame->showPromoSlotMachinePack = false;
  } else if (name == EEventName::Halloween) {
    DbMinigame->claimedMinigame12Slot.clear();
    DbMinigame->minigame12SlotDailyReceivedCount = 0;
    // A reward taken earlier on the same day must not count as the new event's first one.
    DbMinigame->minigame12SlotDailyReceived = false;
  }
  SaveDataMinigame();
}

void MinigameDataManager::SynchData(const DataUser& newData) {
  DbMinigame = OrNew(newData.OtherData->minigame);
  SaveDataMinigame();
}
