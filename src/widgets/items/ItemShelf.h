#pragma once

#include "widgets/items/SetItem2Ui.h"

namespace engine {
class Button;
}

// The player's spare items behind eight tabs: all of them, those of each slot, and set by set. Only the cells in view
// exist, however many items there are.
class ItemShelf : public engine::Component {
  DESCRIBED(ItemShelf)
 public:
  static constexpr int AllItems = 0, FirstSlot = 1, Sets = 7;  // tabs

  std::vector<engine::Ref<engine::Button>> allBtnTabWeapons;
  std::vector<std::string> spBtnTabWeapon;  // the picture of a tab, and that of the open one
  engine::Ref<engine::ReusedList> scrollItem;
  engine::Ref<engine::Object> subTabWeaponSet, holdSetWeapon;
  engine::Ref<SetItem2Ui> setItem2Pf;  // the original, hidden
  engine::Ref<engine::Object> objEmpty;

  FillItemCell fillCell;
  std::function<void(int tab)> onClickTab;  // may be empty

  // Other items under the same tab; the list keeps its place.
  void InitScrollItem(std::vector<DataItemRef> items);
  void InitScrollItem(std::vector<DataItemRef> items, int tab);
  void onSelectTabWeapon(int tab);
  // Fills the cells in view once more.
  void RefreshCells();
  engine::Ref<engine::Object> CellOf(const DataItem& item) const;  // while it is in view

  void onCreated() override;

 private:
  void ShowTab();
  void initItemInTabWeapon();
  void initSetInTabWeapon();

  int curTabWeapon = AllItems;
  std::vector<DataItemRef> allItems;
  std::vector<DataItemRef> listDataItem;  // those of the open tab
  std::vector<engine::Ref<SetItem2Ui>> listSet2;
};
