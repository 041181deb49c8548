/*
 * Shows a set's name with the number of items, a row for each bonus, and the items in their slots.
 * The number of items alone decides which bonuses are reached, so the caller must pass only items
 * of this set.
 */
#include "widgets/items/SetItemUi.h"

#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/Localized.h"
#include "progression/items/ItemManager.h"
#include "widgets/items/HoldSlotsItem.h"

DESCRIBE(SetItemUi, engine::Component, txtTitle, txtStatsPf, holdStats, holdSlots, colorReached, colorMissing)

void SetItemUi::InitSameSet(RES_type set, const std::vector<DataItemRef>& items) {
  const DataSetItem& db = ItemManager::Instance()->GetDbSetItem(set);
  txtTitle->setText(Localized(DataBaseItemSO::GetKeySetItem(set)) + engine::format(" ({0})", items.size()));
  txtTitle->setColor(db.colorSet);
  const auto& bonuses = db.buffSetStats;
  MasterHelper::InitListObj(bonuses.size(), txtStatsPf, listStats, holdStats, [&](engine::Label& row, std::size_t i) {
    // With 3 items, a bonus that requires 2 is reached and one that requires 4 isn't.
    const bool isReached = std::cmp_greater_equal(items.size(), bonuses[i].require);
    row.setText(ItemManager::GetTextHiddenStats(*bonuses[i].buffSetStats, isReached ? colorReached : colorMissing,
                                                engine::format("({0}) ", bonuses[i].require)));
    row.object().setActive(!row.text().empty());
  });
  holdSlots->InitItemEquip(items);
}
