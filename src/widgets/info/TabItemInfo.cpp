#include "widgets/info/TabItemInfo.h"

#include "data/ConfigStats.h"
#include "data/StatsManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"
#include "progression/ranks/MilitaryManager.h"
#include "widgets/resources/VisualResUI.h"
#include "widgets/stats/HoldAttributesUi.h"
#include "widgets/stats/HoldHiddenStats.h"
#include "widgets/stats/RowStatsUi.h"

DESCRIBE(TabItemInfo, TabResInforBase, itemPreview, txtItemName, txtNameSet, txtLevel, txt_mainStats, holdAttribute,
         holdHiddenStats, txtSet, txtNameRank, imgIcon)

namespace {
constexpr char Green[] = "67E61B";
}

void TabItemInfo::Show(const DataResource& d) {
  Init({.type = d.type, .level = 1, .star = d.star, .lvRequire = d.lvRequire});
}

void TabItemInfo::Init(const DataItem& item) {
  const auto items = ItemManager::Instance();
  const DB_Item& dbItem = items->GetDbItem(item.type);
  const DataSetItem& set = items->GetDbSetItem(item.type.resType);
  itemPreview->Init(item.type, item.star);
  UIExtention::SetText(txtItemName, DataBaseItemSO::GetPositionItemKey(dbItem.position));
  UIExtention::SetText(txtNameSet, DataBaseItemSO::GetKeySetItem(item.type.resType));
  txtNameSet->setColor(set.colorSet);
  UIExtention::SetValue(
      txtLevel, engine::format("Lv.{0}/{1}", item.level, ItemManager::GetLevelMaxItem(dbItem.maxLevel, item.star)));
  UIExtention::SetValue(txt_mainStats, MainStatsText(dbItem, item));

  const auto attributes = ConfigStats::GetItemAttributes(dbItem, item);
  holdAttribute->object().setActive(attributes.size() > 1);
  holdAttribute->Init({attributes.begin() + 1, attributes.end()});
  holdHiddenStats->Init(items->GetGroupHiddenStats(item.type.resType, dbItem.position), dbItem.rarity);
  UIExtention::SetValue(txtSet, SetText(set));
  ShowRank(item.lvRequire);
}

// Below the highest level, with what the next one adds.
std::string TabItemInfo::MainStatsText(const DB_Item& dbItem, const DataItem& item) {
  DataItem next = item;
  ++next.level;
  const DataItemAttributes now = ConfigStats::GetItemAttributes(dbItem, item).at(0);
  DataItemAttributes gain = ConfigStats::GetItemAttributes(dbItem, next).at(0);
  gain.value -= now.value;
  std::string text = RowStatsUi::ValueText(now);
  if (item.level < ItemManager::GetLevelMaxItem(dbItem.maxLevel, item.star)) {
    text += engine::format("(<color=#{0}>+{1}</color>)", Green, RowStatsUi::ValueText(gain));
  }
  return text + engine::format(" <size=32>{0}</size>", StatsManager::GetAttributeShortKey(now.type));
}

std::string TabItemInfo::SetText(const DataSetItem& set) {
  std::string text;
  for (const DB_SetItemBuff& buff : set.buffSetStats) {
    if (!text.empty()) text += '\n';
    text +=
        ItemManager::GetTextHiddenStats(*buff.buffSetStats, {}, engine::format("({0}) ", buff.require), {}, {Green});
  }
  return text;
}

// In red while the player's own is lower.
void TabItemInfo::ShowRank(int lvRequire) {
  const auto ranks = MilitaryManager::Instance();
  const DB_Military& rank = ranks->GetDbMilitary(static_cast<EMilitaryRank>(lvRequire));
  const std::string name = MutilLanguage::getStringWithKeyNormal(rank.name);
  const bool isTooHigh = static_cast<int>(ranks->GetCurRank()) < lvRequire;
  UIExtention::SetValue(txtNameRank, isTooHigh ? engine::format("<color=#FF1E1E>{0}</color>", name) : name);
  UIExtention::SetSprite(imgIcon, rank.iconRank);
}
