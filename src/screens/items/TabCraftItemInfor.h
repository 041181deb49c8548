#pragma once

#include <vector>

#include "framework/ui/UIBase.h"

namespace engine {
class Label;
}
class ItemUi;
struct DB_StatsItemRarity;

// One rule of the craft chain, as a sum of example items.
class HoldCraftItemInfor : public engine::Component {
  DESCRIBED(HoldCraftItemInfor)

  engine::Ref<engine::Label> txtStt;
  engine::Ref<ItemUi> itemMain;  // the result
  engine::Ref<ItemUi> itemCraft1, itemCraft2, itemCraft3;
  engine::Ref<engine::Object> objPlus2;
  std::string spSamePosition;  // stands for an item of any set

  void Init(int number, const DB_StatsItemRarity& step, const DB_StatsItemRarity& next);
};

// All rules of the craft chain.
class TabCraftItemInfor : public UIBase {
  DESCRIBED(TabCraftItemInfor)

  engine::Ref<HoldCraftItemInfor> holdCraftItemInforPf;  // the original, hidden
  engine::Ref<engine::Object> holdAll;

  void Setup() override;

 private:
  std::vector<engine::Ref<HoldCraftItemInfor>> listInfor;
};
