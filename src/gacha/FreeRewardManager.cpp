/*
 * Counts watched ads for each reward slot and grants the slot's gifts when enough have been seen.
 * Progress and remaining rewards are kept in PrefsBase under keys made from the slot's id, and the
 * time of the last reset in DataManager. A new day fills the counts again, and synchronised
 * account data replaces them. All of this reads dbFreeReward, so it must be set first.
 */
#include "gacha/FreeRewardManager.h"

#include "data/account/AccountPart.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ListenToSync.h"
#include "data/Odds.h"
#include "engine/At.h"
#include "framework/MGTime.h"
#include "framework/SeenDays.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"
#include "sdk/analytics/LogServer.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(DB_SlotFreeReward, void, title, des, iconPreview, gifts, require, limit, isShowGift, isShowFillProgress,
         giftProvider)
DESCRIBE(DB_FreeReward, void, data, freeEvolutionPlayerRarityRate, freeEvolutionPlayerRarityRateRewards)
DESCRIBE(FreeRewardManager, engine::Component, dbFreeReward)

namespace {

// Writes one entry for each slot into the account's data; OnSynchData reads them back by id.
const AccountPart FreeRewards([](DataOther& account) {
  const auto manager = FreeRewardManager::Instance();
  for (std::int16_t id = 0; std::cmp_less(id, manager->dbFreeReward->data.size()); ++id) {
    account.freeReward.push_back({id, manager->GetProgress(id), manager->GetRemainAmountAds(id)});
  }
});

std::string progressKey(int id) {
  return "progress_free_reward_" + std::to_string(id);
}
std::string remainKey(int id) {
  return "remain_free_reward_" + std::to_string(id);
}

// Takes the gift by value, so the drawn amount lands in a copy and the table stays as it was.
DataResource drawn(engine::Random& luck, DataResourceRdAmount gift) {
  gift.GetAmount(luck);
  return gift;
}

}

const DataResourceRdAmount& DB_FreeReward::GetEvolutionPlayerReward(engine::Random& luck) const {
  // If the pick comes back empty, the first reward is used.
  return engine::at(freeEvolutionPlayerRarityRateRewards, Odds::Pick(luck, freeEvolutionPlayerRarityRate).value_or(0));
}

std::vector<DataResource> DB_FreeReward::GetGift(engine::Random& luck, int id) const {
  const DB_SlotFreeReward& slot = engine::at(data, id);
  const bool drawsRarity = slot.giftProvider == FreeRewardGiftProvider::FreeRewardEvolutionProvider;
  std::vector<DataResource> gifts;
  for (const DataResourceRdAmount& gift : slot.gifts) {
    // One random evolution gift in such a slot replaces the whole reward: gifts drawn earlier in
    // the loop are dropped, and later ones aren't reached.
    if (drawsRarity && gift.type.resType == RES_type::RandomEvolution) {
      return {drawn(luck, GetEvolutionPlayerReward(luck))};
    }
    gifts.push_back(drawn(luck, gift));
  }
  return gifts;
}

void FreeRewardManager::onCreated() {
  Singleton::onCreated();
  GameManager::OnNewDay->add(this, &FreeRewardManager::OnNewDay);
  ListenToSync(this, &FreeRewardManager::OnSynchData, "CheckErr SynchData FreeReward = {0}");
}

int FreeRewardManager::GetProgress(int id) const {
  return PrefsBase::getInt(progressKey(id), 0);
}
int FreeRewardManager::GetRemainAmountAds(int id) const {
  return PrefsBase::getInt(remainKey(id), 0);
}
void FreeRewardManager::SetProgress(int id, int value, bool isAdd) {
  PrefsBase::setInt(progressKey(id), isAdd ? GetProgress(id) + value : value);
}
void FreeRewardManager::SetRemainAmountAds(int id, int value, bool isAdd) {
  PrefsBase::setInt(remainKey(id), isAdd ? GetRemainAmountAds(id) + value : value);
}

bool FreeRewardManager::HasNoti() const {
  for (int id = 0; id < engine::countOf(dbFreeReward->data); ++id) {
    if (HasNoti(id)) return true;
  }
  return false;
}

void FreeRewardManager::OnAdsWatched(engine::Random& luck, int id) {
  const DB_SlotFreeReward& slot = engine::at(dbFreeReward->data, id);
  GameManager::OnAddProgressTask(ETaskName::WatchAdsFreeReward, 1, true);
  SetProgress(id, 1, true);
  // With require 3, the first two ads store 1 and 2 and stop here; the third takes one from the
  // remaining rewards, sets progress to 0 and grants the gifts.
  if (GetProgress(id) < slot.require) return;
  SetRemainAmountAds(id, -1, true);
  SetProgress(id, 0);
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::FreeReward + slot.title,
                                      dbFreeReward->GetGift(luck, id));
}

std::int64_t FreeRewardManager::LastTimeReset() const {
  return DataManager::Instance()->GetLongValue(EKeyLong::last_time_reset_freereward);
}

std::int64_t FreeRewardManager::TimeToReset() const {
  // Six hours after a reset this gives eighteen hours; past a full day it is negative.
  return LastTimeReset() + MGTime::Day - MGTime::GetUtcTime();
}

void FreeRewardManager::SetLastTimeReset() {
  DataManager::Instance()->SetLongValue(EKeyLong::last_time_reset_freereward, MGTime::GetUtcTime());
}

void FreeRewardManager::OnCountdownEnd() {
  // When SeenDays already has today, only the time starts anew and the slots' counts stay.
  SeenDays::HasToday() ? SetLastTimeReset() : OnNewDay();
}

void FreeRewardManager::OnNewDay() {
  // Whole division turns both times into UTC day numbers, so 23:00 and 01:00 two hours later are
  // different days, while a second call on one date changes nothing.
  if (LastTimeReset() / MGTime::Day == MGTime::GetUtcTime() / MGTime::Day) return;
  SetLastTimeReset();
  for (int id = 0; id < engine::countOf(dbFreeReward->data); ++id) {
    SetRemainAmountAds(id, dbFreeReward->data[id].limit);
    SetProgress(id, 0);
  }
}

void FreeRewardManager::OnSynchData(DataUser& newData) {
  const auto& slots = newData.OtherData->freeReward;
  for (int id = 0; id < engine::countOf(dbFreeReward->data); ++id) {
    // A slot without an entry in the account falls to 0 in both counts, and entries for ids
    // outside the table are ignored.
    const auto slot = std::ranges::find(slots, id, &DataFreeReward::id);
    SetProgress(id, slot == slots.end() ? 0 : slot->progress);
    SetRemainAmountAds(id, slot == slots.end() ? 0 : slot->remain);
  }
}
