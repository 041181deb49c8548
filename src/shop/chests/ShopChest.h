#pragma once

#include "records/tables/DB_ChestSO.h"

// One of the four kinds of chests that the shop opens: what the player has of it, and what is inside.
class ShopChest {
 public:
  static constexpr std::int16_t Common = 0, Special = 2, Kinds = 4;

  explicit ShopChest(const DataTypeResource& type);
  static bool HasAny();
  // Whether the player is asked before a chest takes his gems. A new day asks again.
  static void SetShouldAskBuyChest(bool shouldAsk);

  const DataTypeResource type;
  const ChestItemShopInfor& chestInfor;

  int Held() const;
  int AdsLeft() const;  // today
  void CountAd() const;

  // All that is certain, and what luck adds.
  std::vector<DataResource> Roll() const;
  // The same for a chest that is opened on its card in the shop, where beginners are helped: their first common chest
  // holds everything, and the tutorial's chest holds the cards for the first evolution.
  std::vector<DataResource> RollOnCard() const;

 private:
  std::vector<DataResource> RollCertain() const;
};
