/*
 * Fills the before-and-after panel of a craft from two items, the current one and its result.
 * initStats writes the highest levels and the main values, then hands both items on to
 * ShowNewHiddenStats, which lists the effects that a change of rarity brings. Both look up their
 * numbers through ItemManager, and no item is kept between calls.
 */
#include "screens/items/HoldCraftStats.h"

#include "data/ConfigStats.h"
#include "data/StatsManager.h"
#include "engine/interface/Label.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"
#include "widgets/stats/RowStatsUi.h"

DESCRIBE(HoldCraftStats, engine::Component, txtCurMaxLevel, txtNextMaxLevel, txtCurAttribute, txtNextAttribute,
         holdNewAttribute, txtNewAttribute, colorNewAttribute)

void HoldCraftStats::initStats(const DataItem& cur, const DataItem& next) {
  const auto items = ItemManager::Instance();
  UIExtention::SetText(txtCurMaxLevel, "max_level_x", items->GetLevelMaxItem(cur));
  txtNextMaxLevel->setText(std::to_string(items->GetLevelMaxItem(next)));

  // The first attribute counts as the main one, so an item needs at least one.
  const auto mainOf = [&](const DataItem& item) {
    return ConfigStats::GetItemAttributes(items->GetDbItem(item.type), item).at(0);
  };
  // The name comes from cur alone; the value after the craft stands without it.
  const std::string name = Localized(StatsManager::GetAttributeName(mainOf(cur).type));
  txtCurAttribute->setText(name + " +" + RowStatsUi::ValueText(mainOf(cur)));
  txtNextAttribute->setText("+" + RowStatsUi::ValueText(mainOf(next)));
  ShowNewHiddenStats(cur, next);
}

// Only a new rarity brings new hidden stats; a star doesn't.
void HoldCraftStats::ShowNewHiddenStats(const DataItem& cur, const DataItem& next) {
  const auto items = ItemManager::Instance();
  const DB_Item& result = items->GetDbItem(next.type);
  std::string text;
  for (const GroupHiddenStatsItem& group : items->GetGroupHiddenStats(next.type.resType, result.position)) {
    // When cur and the result share a rarity, each group fails one of the two tests, and text
    // stays empty.
    if (group.rarity != result.rarity || group.rarity == items->GetDbItem(cur.type).rarity) continue;
    for (const HiddenStatsRef& effect : group.hiddenStats) {
      text += ItemManager::GetTextHiddenStats(*effect, colorNewAttribute, {}, ". ");
    }
  }
  holdNewAttribute->setActive(!text.empty());
  txtNewAttribute->setText(text);
}
