#pragma once

#include "records/DataResource.h"
#include "records/saved/DataItem.h"
#include "records/tables/DB_Item.h"

// One step of the craft chain: so many items of a rarity and star make one of the next step.
struct DB_StatsItemRarity {
  DESCRIBED(DB_StatsItemRarity)
  std::string name;
  ERarity rarity = ERarity::Common;
  std::int16_t star = 0;
  std::int16_t require = 0;
  bool isSameSet = false;  // they must all be of one set
  bool IsMax = false;      // the last step makes nothing

  bool Is(ERarity otherRarity, int otherStar) const { return rarity == otherRarity && star == otherStar; }
};

struct DB_CraftItemSO {
  DESCRIBED(DB_CraftItemSO)
  std::vector<DB_StatsItemRarity> data;  // in the order of the chain

  void Setup();
  const DB_StatsItemRarity& GetConditionCheckCraftItem(ERarity rarity, int star) const;
  const DB_StatsItemRarity& GetNextCraftItem(ERarity rarity, int star) const;
};

// What it costs to raise an item by a level. Levels are priced in bands.
struct DB_ResUpgradeItemSO {
  DESCRIBED(DB_ResUpgradeItemSO)
  std::vector<int> _resGoldPerUpgrade;
  std::vector<int> _resBookPerUpgrade;
  std::vector<int> _levelPerUpgrade;  // the last level of each band

  // Gold and books for leaving the first level, the next one, and so on up to the last.
  struct Price {
    int gold = 0, books = 0;
  };
  Price GetPrice(int fromLevel, int toLevel) const;

  // A price in gold and in the books of the item's slot, and the level that the player reaches with what he has.
  struct Upgrade {
    std::vector<DataResource> price;
    int level = 0;
  };
  // One level. Its price is told even to a player who can't pay it.
  Upgrade GetResUpgrade(const DataItem& item, EItemPosition position) const;
  // As many levels as the player can pay.
  Upgrade GetMaxResUpgrade(const DataItem& item, EItemPosition position, int maxLevel) const;
  // All that was paid for the item's levels.
  std::vector<DataResource> GetResRecycling(const DataItem& item, EItemPosition position) const;
};
