#include "gacha/FreeRewardManager.h"

#include "data/DataManager.h"
#include "framework/GameManager.h"
#include "framework/MGTime.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(DB_SlotFreeReward, void, title, des, iconPreview, gifts, require, limit, isShowGift, isShowFillProgress)
DESCRIBE(DB_FreeReward, void, data, freeEvolutionPlayerRarityRate, freeEvolutionPlayerRarityRateRewards)
DESCRIBE(FreeRewardManager, engine::Component, dbFreeReward)

namespace {

std::string progressKey(int id) {
  return "progress_free_reward_" + std::to_string(id);
}
std::string remainKey(int id) {
  return "remain_free_reward_" + std::to_string(id);
}

}

void FreeRewardManager::onCreated() {
  Singleton::onCreated();
  GameManager::OnNewDay->add(this, &FreeRewardManager::OnNewDay);
  GameManager::OnSyncData->add(this, &FreeRewardManager::OnSynchData);
}

int FreeRewardManager::GetProgress(int id) const {
  return PrefsBase::getInt(progressKey(id), 0);
}
int FreeRewardManager::GetRemainAmountAds(int id) const {
  return PrefsBase::getInt(remainKey(id), 0);
}
void FreeRewardManager::SetProgress(int id, int value) {
  PrefsBase::setInt(progressKey(id), value);
}
void FreeRewardManager::SetRemainAmountAds(int id, int value) {
  PrefsBase::setInt(remainKey(id), value);
}

bool FreeRewardManager::HasNoti() const {
  for (int id = 0; id < static_cast<int>(dbFreeReward->data.size()); ++id) {
    if (HasNoti(id)) return true;
  }
  return false;
}

void FreeRewardManager::OnNewDay() {
  DataManager::Instance()->SetLongValue(EKeyLong::last_time_reset_freereward, MGTime::GetUtcTime());
  for (int id = 0; id < static_cast<int>(dbFreeReward->data.size()); ++id) {
    SetRemainAmountAds(id, dbFreeReward->data[static_cast<std::size_t>(id)].limit);
    SetProgress(id, 0);
  }
}

void FreeRewardManager::OnSynchData(DataUser& newData) {
  const auto& slots = newData.OtherData->freeReward;
  for (int id = 0; id < static_cast<int>(dbFreeReward->data.size()); ++id) {
    const auto slot = std::ranges::find(slots, id, &DataFreeReward::id);
    SetProgress(id, slot == slots.end() ? 0 : slot->progress);
    SetRemainAmountAds(id, slot == slots.end() ? 0 : slot->remain);
  }
}
