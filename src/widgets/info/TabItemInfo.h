#pragma once

#include "records/saved/DataItem.h"
#include "records/tables/DB_Item.h"
#include "widgets/info/TabResInforBase.h"

namespace engine {
class Image;
class Label;
}
class HoldAttributesUi;
class HoldHiddenStats;
class HoldStarUi;
class ItemUi;
class SetItemUi;

// All about an item: what it gives now and at its next level, what more it has, what its set gives, and who may wear
// it. The info popup shows it for any item, the item card for one of the player's.
class TabItemInfo : public TabResInforBase {
  DESCRIBED(TabItemInfo)

  engine::Ref<ItemUi> itemPreview;
  engine::Ref<engine::Image> imgPos;
  engine::Ref<engine::Label> txtItemName;  // of its slot
  engine::Ref<engine::Label> txtOwnName, txtNameSet, txtLevel;
  engine::Ref<HoldStarUi> holdStar;
  std::vector<engine::Ref<engine::Object>> rarity;  // a sign for each ERarity
  engine::Ref<engine::Label> txt_mainStats;
  engine::Ref<engine::Label> txtTitleAtribute;
  engine::Ref<HoldAttributesUi> holdAttribute;
  engine::Ref<HoldHiddenStats> holdHiddenStats;
  engine::Ref<SetItemUi> setUi;
  engine::Ref<engine::Label> txtNameRank;  // the lowest military rank that may wear it
  engine::Ref<engine::Image> imgIcon;
  engine::Ref<engine::Object> objLock;

  // As it would come to the player, beside all the rest of its set.
  void Show(const DataResource& d) override;
  void Init(const DataItem& item, const std::vector<DataItemRef>& ofSameSet);

 private:
  void ShowAttributes(const DB_Item& dbItem, const DataItem& item);
  static std::string MainStatsText(const DB_Item& dbItem, const DataItem& item);
  void ShowRank(const DataItem& item);
};
