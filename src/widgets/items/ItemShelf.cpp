/*
 * Spreads a list of items over tabs: all of them, those of one slot, or whole sets. Clicks and
 * both ways to hand in items lead to ShowTab, which fills either the scrolling list or the set
 * panels. allItems keeps everything, while listDataItem holds what the chosen tab lets through,
 * and the cells read it by index.
 */
#include "widgets/items/ItemShelf.h"

#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/ReusedList.h"
#include "framework/MasterHelper.h"
#include "progression/items/ItemManager.h"
#include "widgets/ButtonSprite.h"

DESCRIBE(ItemShelf, engine::Component, allBtnTabWeapons, spBtnTabWeapon, scrollItem, subTabWeaponSet, holdSetWeapon,
         setItem2Pf, objEmpty)

void ItemShelf::onCreated() {
  for (int tab = 0; const auto& button : allBtnTabWeapons) {
    // Each action keeps its own number, taken before the count goes on, so the buttons must stand
    // in the order of the tabs.
    button->clicked.add(this, [this, tab = tab++] {
      if (onClickTab) onClickTab(tab);
      onSelectTabWeapon(tab);
    });
  }
  // Starts with no cells. The callback reads listDataItem when a cell is filled, so later a new
  // count is enough.
  scrollItem->show(0, [this](engine::Object& cell, int i) { fillCell(cell, engine::at(listDataItem, i)); });
}

void ItemShelf::InitScrollItem(std::vector<DataItemRef> items) {
  // Keeps the chosen tab and, unlike the overload below, doesn't send the list back to its start.
  allItems = std::move(items);
  ShowTab();
}

void ItemShelf::InitScrollItem(std::vector<DataItemRef> items, int tab) {
  allItems = std::move(items);
  onSelectTabWeapon(tab);
}

void ItemShelf::onSelectTabWeapon(int tab) {
  // A number below AllItems is taken as AllItems.
  curTabWeapon = std::max(tab, AllItems);
  scrollItem->object().get<engine::Scroll>()->setOffset({});
  ShowTab();
}

void ItemShelf::ShowTab() {
  for (int tab = 0; const auto& button : allBtnTabWeapons) {
    SetButtonSprite(button, spBtnTabWeapon, tab++ == curTabWeapon);
  }
  scrollItem->object().setActive(curTabWeapon != Sets);
  subTabWeaponSet->setActive(curTabWeapon == Sets);
  curTabWeapon == Sets ? initSetInTabWeapon() : initItemInTabWeapon();
}

void ItemShelf::initItemInTabWeapon() {
  const ItemManager& manager = *ItemManager::Instance();
  // The tab FirstSlot + 2 stands for position 2. Under AllItems this value means nothing, and the
  // test below never gets to it.
  const auto slot = static_cast<EItemPosition>(curTabWeapon - FirstSlot);
  listDataItem.clear();
  std::ranges::copy_if(allItems, std::back_inserter(listDataItem), [&](const DataItemRef& item) {
    return curTabWeapon == AllItems || manager.GetPos(item->type) == slot;
  });
  scrollItem->refresh(engine::countOf(listDataItem));
  objEmpty->setActive(listDataItem.empty());
}

void ItemShelf::initSetInTabWeapon() {
  ItemManager::ItemsBySet sets = ItemManager::GroupBySet(allItems);
  ItemManager::Instance()->SortDicSet(sets);
  // Moves on by one with each panel, which relies on the callback running once for each set and in
  // order.
  auto set = sets.begin();
  MasterHelper::InitListObj(sets.size(), setItem2Pf, listSet2, holdSetWeapon, [&](SetItem2Ui& panel, std::size_t) {
    panel.object().show();
    panel.InitSameSet(set->first, set->second, fillCell);
    ++set;
  });
  objEmpty->setActive(sets.empty());
}

void ItemShelf::RefreshCells() {
  for (engine::ReusedList* const list : object().allBelow<engine::ReusedList>()) list->refresh();
}

engine::Ref<engine::Object> ItemShelf::CellOf(const DataItem& item) const {
  // Compared by id, so a copy of an item finds its cell too. An item that isn't in the list gives
  // the list's length as its index.
  const auto place = std::ranges::find(listDataItem, item.id, &DataItem::id);
  return scrollItem->at(static_cast<int>(place - listDataItem.begin()));
}
