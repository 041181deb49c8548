/*
 * Builds the help page of the craft chain once, in Setup. Each pair of neighbouring steps in the
 * craft table becomes a row, in which example items of one step add up to an example of the next.
 */
#include "screens/items/TabCraftItemInfor.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"
#include "widgets/items/ItemUi.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(HoldCraftItemInfor, engine::Component, txtStt, itemMain, itemCraft1, itemCraft2, itemCraft3, objPlus2,
         spSamePosition)
DESCRIBE(TabCraftItemInfor, UIBase, holdCraftItemInforPf, holdAll)

namespace {

DataItem exampleOf(const DB_StatsItemRarity& step) {
  // A main weapon stands for all slots, at level 1, with the rarity and star of the step.
  const auto type =
      ItemManager::Instance()->GetTypeItem(RES_type::Item_Dame, step.rarity, EItemPosition::MainWeapon, step.star);
  return {.type = type, .level = 1, .star = static_cast<std::uint8_t>(step.star)};
}

}

void HoldCraftItemInfor::Init(int number, const DB_StatsItemRarity& step, const DB_StatsItemRarity& next) {
  txtStt->setText(std::to_string(number));
  itemMain->InitItem(exampleOf(next));
  for (const auto& cell : {itemCraft1, itemCraft2, itemCraft3}) {
    cell->InitItem(exampleOf(step));
    // Where the set doesn't matter, all three cells lose their set mark, but the first keeps its
    // own icon as the main item.
    if (step.isSameSet) continue;
    cell->visual->bgSet->object().hide();
    if (cell != itemCraft1) UIExtention::SetSprite(cell->visual->icon, spSamePosition);
  }
  // The count includes the main item: 3 shows the third cell and its plus, 2 hides both.
  itemCraft3->object().setActive(step.require == 3);
  objPlus2->setActive(step.require == 3);
}

void TabCraftItemInfor::Setup() {
  UIBase::Setup();
  const std::vector<DB_StatsItemRarity>& chain = ItemManager::Instance()->dbCraftItem->data;
  // The last step has no next one, so five steps give four rows.
  MasterHelper::InitListObj(chain.size() - 1, holdCraftItemInforPf, listInfor, holdAll,
                            [&](HoldCraftItemInfor& row, std::size_t i) {
                              row.object().show();
                              row.Init(static_cast<int>(i) + 1, chain[i], chain[i + 1]);
                            });
}
