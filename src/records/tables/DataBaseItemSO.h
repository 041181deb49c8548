#pragma once

#include "records/tables/DB_Item.h"

namespace engine {
class Random;
}

struct DB_BonusAtribute {
  DESCRIBED(DB_BonusAtribute)
  EItemAttributes type = EItemAttributes::HP;
  float value = 0;
};

struct DB_RateItemByRarity {
  DESCRIBED(DB_RateItemByRarity)
  ERarity rarity = ERarity::Common;
  float rate = 0;
  float weith = 0;  // its share of all rates
};

// The catalogue of all items.
class DataBaseItemSO {
  DESCRIBED(DataBaseItemSO)
 public:
  std::vector<std::shared_ptr<DataSetItem>> _dbSetItem;
  std::vector<DataRarityItem> rowsOfSets;  // for each set that has none of its own
  std::vector<HiddenStatsItem> hiddenStatsOfSets;
  std::vector<std::string> iconPosition;  // by place on the tank
  std::vector<std::string> bgSlotItem;    // of an empty slot
  std::vector<DB_RateItemByRarity> rateByRarity;
  std::vector<DB_BonusAtribute> bonusAtributes;  // those that an item's military rank raises
  std::vector<DB_SpriteItem> spriteItems;

  // Gives the sets their rows, and tells each item its set, rarity, star, highest level and picture. Runs once, first.
  void Setup();

  const DB_Item& GetDbItem(const DataTypeResource& type) const;  // throws when there is none
  const DB_Item* FindDbItem(const DataTypeResource& type) const;
  const DataSetItem& GetDbSetItem(RES_type set) const;
  const std::vector<GroupHiddenStatsItem>& GetGroupHiddenStats(RES_type set, EItemPosition position) const;
  // The effects of an item: those of its rarity and of all lower ones.
  HiddenStatsList GetHiddenStats(const DB_Item& item) const;
  // What the military rank that an item asks for adds to an attribute.
  float GetBonusStats(float baseStats, int lvRequire, EItemAttributes type) const;

  // Pictures. A rarity without any of its own has those of common items.
  const DB_SpriteItem& GetDbSpriteItem(ERarity rarity) const;
  std::string GetBgItem(ERarity rarity, int star) const;

  // Text keys.
  static std::string GetKeySetItem(RES_type set);
  static std::string GetPositionItemKey(EItemPosition position);

  // A drawn item of a kind that stands for a random one: RandomItem with a rarity as id, or RandomItem_Blue and so on
  // with a place on the tank as id; -1 leaves that to chance too.
  DataTypeResource GetRandomItemType(RES_type randomType, std::int16_t id) const;
  // An argument that isn't given is left to chance.
  DataTypeResource GetRandomItemType(std::optional<RES_type> set, std::optional<ERarity> rarity,
                                     std::optional<EItemPosition> position) const;
  DataTypeResource GetRandomItemType(engine::Random& luck, std::optional<RES_type> set, std::optional<ERarity> rarity,
                                     std::optional<EItemPosition> position) const;
  // The rarest in the range whose own share is above a draw; Common when there is none.
  ERarity GetRarityItem(ERarity fromRare, ERarity toRare) const;

 private:
  void SetupRates();

  std::unordered_map<std::uint32_t, const DB_Item*> dicItem;  // by the code of their kind
};
