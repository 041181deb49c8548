/*
 * Fills a list of rows with effects, either grouped by the rarity that grants them or as a plain
 * list. Both ways share the same row list, so the later call decides what it holds.
 */
#include "widgets/stats/HoldHiddenStats.h"

#include "framework/MasterHelper.h"
#include "progression/items/ItemManager.h"
#include "widgets/stats/RowHiddenStatsUi.h"

DESCRIBE(HoldHiddenStats, engine::Component, rowStatsUiPf, holdRow)

void HoldHiddenStats::Init(const std::vector<GroupHiddenStatsItem>& hiddenStats, ERarity rarity) {
  struct Row {
    HiddenStatsRef effect;
    ERarity from;
  };
  std::vector<Row> rows;
  // Flattened, because the helper knows a row only by its index: groups of two and one effects
  // become rows 0 to 2.
  for (const GroupHiddenStatsItem& group : hiddenStats) {
    for (const HiddenStatsRef& effect : group.hiddenStats) rows.push_back({effect, group.rarity});
  }
  MasterHelper::InitListObj(rows.size(), rowStatsUiPf, listRow, holdRow, [&](RowHiddenStatsUi& row, std::size_t i) {
    const DB_SpriteItem& sprites = ItemManager::Instance()->GetDbSpriteItem(rows[i].from);
    // Grey only if the item is below the group's rarity; an equal one has the effect.
    row.Init(*rows[i].effect, sprites.bgAttribute, rarity < rows[i].from);
  });
}

void HoldHiddenStats::Init(const HiddenStatsList& hiddenStats) {
  MasterHelper::InitListObj(hiddenStats.size(), rowStatsUiPf, listRow, holdRow,
                            [&](RowHiddenStatsUi& row, std::size_t i) { row.Init(*hiddenStats[i]); });
}
