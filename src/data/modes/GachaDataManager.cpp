/*
 * Holds the player's pull counters and running chances in one record, saved whole after each reset
 * or synchronisation. LoadDataGacha or SynchData must supply the record before a reset is called,
 * and both need the pull configuration for Init. The resets leave the running chances alone, so
 * these carry over days and weeks.
 */
#include "data/modes/GachaDataManager.h"

#include "data/ConfigStats.h"
#include "data/modes/GachaConfig.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

namespace {
constexpr char FILE_DATA_GACHA[] = "data_gacha.eddaa";
}

void GachaDataManager::LoadDataGacha() {
  DbGacha = LoadOrNew<DataGacha>(FILE_DATA_GACHA);
  Init();
}

// A stored chance of 0 means that none was ever set.
void GachaDataManager::Init() {
  const GachaConfig& config = *ConfigStats::Instance()->gachaConfig;
  // Takes the chance by reference, so the record itself is changed. With a base of 0.02, a stored
  // 0 becomes 0.02 while a stored 0.05 stays.
  const auto start = [](float& chance, float base) {
    if (chance == 0) chance = base;
  };
  start(DbGacha->cummulativeRateGachaTank, config.baseGachaTankRate);
  start(DbGacha->cummulativeRateGachaEquipment, config.baseGachaEquipmentRate);
  start(DbGacha->cummulativeRateGachaBlueEquipment, config.baseGachaEquipmentBlueRate);
}

void GachaDataManager::SaveDataGacha() const {
  SaveLoadUtil::SaveData(*DbGacha, FILE_DATA_GACHA);
}

void GachaDataManager::OnNewDay() {
  // Only the used free pulls start again each day; the weekly counts must last until OnNewWeek.
  DbGacha->freeAdsGachaTankUsed = DbGacha->freeAdsGachaItemUsed = DbGacha->freeAdsGachaItemBlueUsed = 0;
  DbGacha->freeGachaTankUsed = DbGacha->freeGachaItemUsed = DbGacha->freeGachaItemBlueUsed = 0;
  SaveDataGacha();
}

void GachaDataManager::OnNewWeek() {
  DbGacha->weeklyGachaTankCount = DbGacha->weeklyGachaItemCount = DbGacha->weeklyGachaItemBlueCount = 0;
  // The claims go together with the counts, or the new week would begin with milestones already
  // claimed.
  DbGacha->weeklyGachaTankMileStoneClaimed = 0;
  DbGacha->weeklyGachaItemMileStoneClaimed = 0;
  DbGacha->weeklyGachaItemBlueMileStoneClaimed = 0;
  SaveDataGacha();
}

void GachaDataManager::SynchData(const DataUser& newData) {
  DbGacha = OrNew(newData.OtherData->gacha);
  Init();
  SaveDataGacha();
}
