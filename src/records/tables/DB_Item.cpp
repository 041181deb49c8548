/*
 * Lists the fields of the item tables and builds an item's text key. DB_Item leaves out its type,
 * rarity, star and highest level, which the catalogue's Setup fills in.
 */
#include "records/tables/DB_Item.h"

DESCRIBE(DataItemAttributes, void, type, value, isPercent)
DESCRIBE(DB_Item, void, name, position, icon, id, step, attributes)
DESCRIBE(DataRarityItem, void, name, rarity, star, maxLevel, data)
DESCRIBE(DB_SetItemBuff, void, buffSetStats, require)
DESCRIBE(DataSetItem, void, name, typeSet, iconSet, colorSet, dataRarityItem, hiddenStatsItems, buffSetStats)
DESCRIBE(DB_SpriteItem, void, name, rarity, bgStar, bgSet, bgAttribute, bg, colorFxItem, hasFxItem)

std::string DB_Item::GetName() const {
  // Needs type and rarity filled in first; the star is no part of the key.
  return "item_" + KindName(type.resType) + "_" + std::string(engine::nameOf(rarity)) + "_" +
         std::string(engine::nameOf(position));
}
