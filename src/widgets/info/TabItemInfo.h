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
class VisualResUI;

// All about an item: what it gives now and at its next level, what more it has, what its set gives, and who may wear
// it.
class TabItemInfo : public TabResInforBase {
  DESCRIBED(TabItemInfo)

  engine::Ref<VisualResUI> itemPreview;
  engine::Ref<engine::Label> txtItemName, txtNameSet, txtLevel;
  engine::Ref<engine::Label> txt_mainStats;
  engine::Ref<HoldAttributesUi> holdAttribute;
  engine::Ref<HoldHiddenStats> holdHiddenStats;
  engine::Ref<engine::Label> txtSet;       // a line for each number of items that are worn together
  engine::Ref<engine::Label> txtNameRank;  // the lowest military rank that may wear it
  engine::Ref<engine::Image> imgIcon;

  void Show(const DataResource& d) override;
  void Init(const DataItem& item);

 private:
  static std::string MainStatsText(const DB_Item& dbItem, const DataItem& item);
  static std::string SetText(const DataSetItem& set);
  void ShowRank(int lvRequire);
};
