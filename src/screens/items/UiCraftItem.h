#pragma once

#include "framework/ui/UIBase.h"
#include "progression/items/ItemManager.h"

namespace engine {
class Particles;
}
class HoldCraftStats;
class ItemShelf;
class ItemUi;
class TabItemCraftAll;
class UiCraftItemAction;

// A place on the anvil, with or without an item in it.
struct GroupItemCraft {
  DESCRIBED(GroupItemCraft)
  engine::Ref<engine::Button> btn;  // takes the item off again; the result has none
  engine::Ref<ItemUi> itemPreview;
  engine::Ref<engine::Object> holdItem;

  void Show(const DataItem* item) const;
};

struct GroupFxCraft {
  DESCRIBED(GroupFxCraft)
  engine::Ref<engine::Object> hold;
  std::vector<engine::Ref<engine::Particles>> fx;
};

// The anvil. A main item and others of its kind become one item of the next rarity or star.
class UiCraftItem : public UIBase {
  DESCRIBED(UiCraftItem)

  engine::Ref<ItemShelf> tabItemCraft;
  GroupItemCraft groupItemUp, groupItemMain, groupItemCraft1, groupItemCraft2;
  engine::Ref<HoldCraftStats> holdStats;
  engine::Ref<engine::Object> objHint;  // says what to do while the anvil is empty
  engine::Ref<engine::Button> btnCraft, btnAutoCraft, btnInfor;
  std::vector<std::string> spBtnCraft, spBtnAutoCraft;  // not ready, ready
  GroupFxCraft fxMain, fxSub;
  engine::Ref<engine::Particles> fxPreview;
  engine::Ref<UiCraftItemAction> uiCraftItemAction;
  engine::Ref<UIBase> tabCraftItemInfor;
  engine::Ref<TabItemCraftAll> tabItemCraftAll;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void Hide(bool hasShowOutAnim = false) override;

 private:
  static constexpr std::size_t Main = 0, MostItems = 3;

  void ReadItems();
  void InitSolve();
  std::vector<DataItemRef> SortItem() const;
  bool CheckAutoCraft() const;
  void SetStateBtn(bool checkAutoCraft);
  void FillCell(engine::Object& cell, const DataItemRef& item);
  void ShowSelection();
  void PlayFx(const GroupFxCraft& group, bool isLooping) const;
  void onClickItem(DataItemRef item);
  void Select(const DataItemRef& item);
  void OnClickCraft();
  void OnClickAutoCraft();
  static void ShowRefund(const std::vector<DataResource>& refund, std::function<void()> after);

  bool IsSelected(const DataItemRef& item) const { return std::ranges::count(listItemSelect, item) > 0; }
  bool CanJoin(const DataItemRef& item) const { return std::ranges::count(ListItemCraft, item) > 0; }
  std::vector<DataItemRef> Selected() const;
  int MaxSelect() const;  // how many items the craft of the main one takes in all; 0 without one
  bool IsFull() const;

  ItemManager::CraftCells arrayCheck;
  std::array<DataItemRef, MostItems> listItemSelect;  // by their place on the anvil
  std::vector<DataItemRef> ListItemCraft;             // those that can join the main one
  bool hasCraftItem = false;
};
