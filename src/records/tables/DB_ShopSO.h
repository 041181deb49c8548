#pragma once

#include "records/DataResource.h"
#include "records/enums/Packs.h"

struct DB_ShopPack {
  DESCRIBED(DB_ShopPack)
  PackType type = PackType::StarterPack;
};

// A currency for gems or an ad, with a free helping a day.
struct DB_PackGold {
  DESCRIBED(DB_PackGold)
  int id = 0;
  std::string iconPreview;
  DataTypeResource typeGift;
  int minAmount = 0;
  int maxAmount = 0;
  bool isWatchAds = false;
  int dailyFree = 0;  // 0: none
  int limitAds = 5;
  DataTypeResource typePrice;
  int priceAmount = 0;

  int GetAmount() const;
  DataResource Price() const { return {.type = typePrice, .amount = priceAmount}; }
};

using DB_PackGem = DB_ShopPack;
using DB_PackItem = DB_PackGold;  // without a free helping, and its ads are not counted

struct DB_ShopSO {
  DESCRIBED(DB_ShopSO)
  std::vector<DB_ShopPack> dataPack;
  std::vector<DB_PackGem> dataGem;
  std::vector<DB_PackGold> dataGold;
  std::vector<DB_PackItem> dataItem;
};
