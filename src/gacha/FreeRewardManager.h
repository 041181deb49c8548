#pragma once

#include "framework/Singleton.h"
#include "records/DataResource.h"

namespace engine {
class Random;
}

struct DataUser;

// What works out a slot's reward instead of its gifts. The evolution provider gives, for a slot with random tank cards,
// cards of a rarity drawn by chance.
ENUM(FreeRewardGiftProvider, None, FreeRewardEvolutionProvider)

struct DB_SlotFreeReward {
  DESCRIBED(DB_SlotFreeReward)
  std::string title, des;  // text keys
  std::string iconPreview;
  std::vector<DataResourceRdAmount> gifts;
  int require = 1;  // ads for one reward
  int limit = 0;    // rewards a day
  bool isShowGift = true;
  bool isShowFillProgress = true;
  FreeRewardGiftProvider giftProvider = FreeRewardGiftProvider::None;
};

struct DB_FreeReward {
  DESCRIBED(DB_FreeReward)
  std::vector<DB_SlotFreeReward> data;  // a slot's place is its id
  std::vector<float> freeEvolutionPlayerRarityRate;
  std::vector<DataResourceRdAmount> freeEvolutionPlayerRarityRateRewards;

  const DataResourceRdAmount& GetEvolutionPlayerReward(engine::Random& luck) const;
  // The reward of a slot, with its amounts drawn.
  std::vector<DataResource> GetGift(engine::Random& luck, int id) const;
};

// Rewards for watching ads, a few a day.
class FreeRewardManager : public Singleton<FreeRewardManager> {
  DESCRIBED(FreeRewardManager)
 public:
  std::shared_ptr<DB_FreeReward> dbFreeReward;

  void onCreated() override;

  int GetProgress(int id) const;         // ads watched toward the next reward
  int GetRemainAmountAds(int id) const;  // rewards left today
  void SetProgress(int id, int value, bool isAdd = false);
  void SetRemainAmountAds(int id, int value, bool isAdd = false);
  bool HasNoti() const;
  bool HasNoti(int id) const { return GetRemainAmountAds(id) > 0; }

  // Counts a rewarded ad for a slot, and grants its reward when there have been enough.
  void OnAdsWatched(engine::Random& luck, int id);

  std::int64_t LastTimeReset() const;
  std::int64_t TimeToReset() const;  // milliseconds
  // The rewards come again with a new day, or a day after they last came if the game runs that long; but only once
  // for a date.
  void OnNewDay();
  void OnCountdownEnd();

 private:
  void SetLastTimeReset();
  void OnSynchData(DataUser& newData);
};
