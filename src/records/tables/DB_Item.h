#pragma once

#include "engine/Color.h"
#include "records/HiddenStats.h"
#include "records/saved/DataItem.h"

// The authored tables of items: four sets, each with a row for every rarity and star, each row with an item for every
// place on a tank.

struct DataItemAttributes {
  DESCRIBED(DataItemAttributes)
  EItemAttributes type = EItemAttributes::HP;
  float value = 0;
  bool isPercent = false;  // shown as a percentage
};

struct DB_Item {
  DESCRIBED(DB_Item)
  std::string name;
  EItemPosition position = EItemPosition::MainWeapon;
  std::string icon;
  std::int16_t id = 0;                         // within its set
  float step = 0;                              // what a level adds to the first attribute
  std::vector<DataItemAttributes> attributes;  // the first is the main one

  // Filled in from its row and its set.
  DataTypeResource type;
  ERarity rarity = ERarity::Common;
  std::uint8_t star = 0;
  int maxLevel = 0;

  // The text key of its name, such as "item_Item_Tank_Blue_MainWeapon".
  std::string GetName() const;
};

struct DataRarityItem {
  DESCRIBED(DataRarityItem)
  std::string name;
  ERarity rarity = ERarity::Common;
  std::int16_t star = 0;
  int maxLevel = 0;
  std::vector<DB_Item> data;
};

// What a tank has while it wears that many items of a set.
struct DB_SetItemBuff {
  DESCRIBED(DB_SetItemBuff)
  HiddenStatsRef buffSetStats;
  int require = 0;
};

struct DataSetItem {
  DESCRIBED(DataSetItem)
  std::string name;
  RES_type typeSet = RES_type::Item_Tank;
  std::string iconSet;
  engine::Color colorSet;
  std::vector<DataRarityItem> dataRarityItem;
  std::vector<HiddenStatsItem> hiddenStatsItems;
  std::vector<DB_SetItemBuff> buffSetStats;
};

struct DB_SpriteItem {
  DESCRIBED(DB_SpriteItem)
  std::string name;
  ERarity rarity = ERarity::Common;
  std::string bgStar, bgSet, bgAttribute;
  std::vector<std::string> bg;  // by star
  engine::Color colorFxItem;
  bool hasFxItem = false;  // items of this rarity glow
};
