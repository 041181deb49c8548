/*
 * Fills the row of one set: its picture and name, one label with all bonuses joined together, and
 * a list whose cells are filled by the caller's function.
 */
#include "widgets/items/SetItem2Ui.h"

#include "engine/At.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/ReusedList.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"
#include "records/Const.h"

DESCRIBE(SetItem2Ui, engine::Component, imgSet, txtTitle, txtStatsPf, scrollItem)
DESCRIBE(SetItemCraft2Ui, SetItem2Ui)

void SetItem2Ui::InitSameSet(RES_type set, std::vector<DataItemRef> items, FillItemCell fill) {
  const auto manager = ItemManager::Instance();
  UIExtention::SetSprite(imgSet, manager->GetIconSet(set));
  UIExtention::SetText(txtTitle, DataBaseItemSO::GetKeySetItem(set));

  std::string bonuses;
  for (const DB_SetItemBuff& bonus : manager->GetDbSetItem(set).buffSetStats) {
    // A bonus that requires 2 items is introduced by "(2) ".
    bonuses += ItemManager::GetTextHiddenStats(*bonus.buffSetStats, Const::COLOR_SILVER,
                                               engine::format("({0}) ", bonus.require), afterBonus);
  }
  txtStatsPf->setText(bonuses);
  txtStatsPf->object().setActive(!bonuses.empty());

  // Counted first, because the items move into the callback below, and the order in which a call's
  // arguments are evaluated isn't fixed.
  const int count = engine::countOf(items);
  scrollItem->show(count, [items = std::move(items), fill = std::move(fill)](engine::Object& cell, int i) {
    fill(cell, engine::at(items, i));
  });
}
