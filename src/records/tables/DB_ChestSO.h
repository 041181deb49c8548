#pragma once

#include "records/DataResource.h"
#include "records/StoreKeys.h"

// What a chest of the shop costs and gives.
struct ChestItemShopInfor {
  DESCRIBED(ChestItemShopInfor)
  std::string chestName;  // text key
  int gemCost = 0;
  std::string background;
  bool isAdsOpen = false;
  int adsPerDay = 0;
  EKeyInt adsPerDayKey = EKeyInt::count_chest_common_open_ads_daily;  // counts today's ads
  std::vector<DataResourceRdAmount> actualReward;                     // always
  std::vector<DataResourceRdAmountWithRate> actualRareReward;         // sometimes
};

struct DB_ChestGuildBoss {
  DESCRIBED(DB_ChestGuildBoss)
  std::string name;
  std::int16_t id = 0;
  std::vector<DataResourceRdAmountWithRate> reward;

  DataResource GetRandomData() const;
  std::vector<DataResource> GetReward(int amount) const;  // so many draws
};

struct DB_ChestSO {
  DESCRIBED(DB_ChestSO)
  ChestItemShopInfor commonChestItemShopInfor;
  ChestItemShopInfor rareChestItemShopInfor;
  ChestItemShopInfor specialChestItemShopInfor;
  ChestItemShopInfor legendChestItemShopInfor;
  std::vector<DB_ChestGuildBoss> dbChestGuildBoss;

  const ChestItemShopInfor& GetChestInfor(const DataTypeResource& chest) const;
  // Nothing when there is no such chest.
  const DB_ChestGuildBoss* GetDbChestGuildBoss(std::int16_t id) const;
  std::vector<DataResource> GetDataChestGuildBoss(std::int16_t id, int amount) const;
};
