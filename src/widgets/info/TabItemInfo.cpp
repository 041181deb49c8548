/*
 * Shows an item in full: its picture, names, level, values, set and required rank. Show starts
 * from a mere resource, builds an item of level 1 and a whole set around it, and passes both to
 * Init. Init can also be called directly with a real item and the items of its set. It leaves the
 * values and the rank to helpers, which switch their parts on or off at each call, so that nothing
 * stays from the item before.
 */
#include "widgets/info/TabItemInfo.h"

#include "data/ConfigStats.h"
#include "data/ranks/MilitaryManager.h"
#include "data/StatsManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/Colored.h"
#include "framework/ui/Localized.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/UIExtention.h"
#include "progression/items/ItemManager.h"
#include "records/Const.h"
#include "widgets/items/ItemUi.h"
#include "widgets/items/SetItemUi.h"
#include "widgets/stats/HoldAttributesUi.h"
#include "widgets/stats/HoldHiddenStats.h"
#include "widgets/stats/HoldStarUi.h"

DESCRIBE(TabItemInfo, TabResInforBase, itemPreview, imgPos, txtItemName, txtOwnName, txtNameSet, txtLevel, holdStar,
         rarity, txt_mainStats, txtTitleAtribute, holdAttribute, holdHiddenStats, setUi, txtNameRank, imgIcon, objLock)

void TabItemInfo::Show(const DataResource& d) {
  const auto items = ItemManager::Instance();
  const DB_Item& dbItem = items->GetDbItem(d.type);
  std::vector<DataItemRef> wholeSet;
  for (const EItemPosition slot : engine::allOf<EItemPosition>()) {
    // The same set, rarity and table star as the shown item, with only the slot changing. The star
    // of the resource goes on the built item instead.
    const DataTypeResource type = items->GetTypeItem(d.type.resType, dbItem.rarity, slot, dbItem.star);
    wholeSet.push_back(std::make_shared<DataItem>(DataItem{.type = type, .level = 1, .star = d.star}));
  }
  Init({.type = d.type, .level = 1, .star = d.star, .lvRequire = d.lvRequire}, wholeSet);
}

void TabItemInfo::Init(const DataItem& item, const std::vector<DataItemRef>& ofSameSet) {
  const auto items = ItemManager::Instance();
  const DB_Item& dbItem = items->GetDbItem(item.type);
  const RES_type set = item.type.resType;
  itemPreview->InitItem(item);
  UIExtention::SetSprite(imgPos, items->GetIconPostion(dbItem.position));
  UIExtention::SetText(txtItemName, DataBaseItemSO::GetPositionItemKey(dbItem.position));
  UIExtention::SetText(txtOwnName, dbItem.GetName());
  UIExtention::SetText(txtNameSet, DataBaseItemSO::GetKeySetItem(set));
  txtNameSet->setColor(items->GetDbSetItem(set).colorSet);
  txtLevel->setText(engine::format("Lv.{0}/{1}", item.level, items->GetLevelMaxItem(item)));
  holdStar->InitStar(item.star, false);
  // The signs must stand in the order of ERarity, since the place is compared with the value: a
  // rarity of 2 lights the third sign and puts out the others.
  for (int i = 0; const auto& sign : rarity) sign->setActive(i++ == static_cast<int>(dbItem.rarity));

  ShowAttributes(dbItem, item);
  holdHiddenStats->Init(items->GetGroupHiddenStats(set, dbItem.position), dbItem.rarity);
  setUi->InitSameSet(set, ofSameSet);
  ShowRank(item);
}

void TabItemInfo::ShowAttributes(const DB_Item& dbItem, const DataItem& item) {
  const auto attributes = ConfigStats::GetItemAttributes(dbItem, item);
  // The first attribute is the main one, so the list must have at least one entry. This also keeps
  // begin() + 1 below within range.
  const std::string shortName = LocalizedName(StatsManager::GetAttributeShortKey(attributes.at(0).type));
  txt_mainStats->setText(WithDecimals(MainStatsText(dbItem, item)) + " <size=32>" + shortName + "</size>");
  // The title and the list are for what comes after the main value. With a single attribute both
  // are hidden.
  txtTitleAtribute->object().setActive(attributes.size() > 1);
  holdAttribute->object().setActive(attributes.size() > 1);
  holdAttribute->Init({attributes.begin() + 1, attributes.end()});
}

// Below the highest level the main value is followed by what the next level adds.
std::string TabItemInfo::MainStatsText(const DB_Item& dbItem, const DataItem& item) {
  // The gain is the value one level up less the value now, worked out on a copy so that the item
  // itself stays as it is. The next level is asked for even at the top, where the gain is then
  // left out.
  DataItem next = item;
  ++next.level;
  const DataItemAttributes now = ConfigStats::GetItemAttributes(dbItem, item).at(0);
  const float gain = ConfigStats::GetItemAttributes(dbItem, next).at(0).value - now.value;
  const bool isAtTop = item.level >= ItemManager::Instance()->GetLevelMaxItem(item);
  if (now.isPercent) {
    // Percentages are kept as shares: 0.125 is shown as 12.5%, and a gain of 0.01 as +1.0%.
    return isAtTop ? engine::format("{0:0.0#}%", now.value * 100)
                   : engine::format("{0:0.#}%(<color=#{1}>+{2:0.0#}%</color>)", now.value * 100, Const::COLOR_GREEN,
                                    gain * 100);
  }
  // A plain value of 120 that rises to 126.5 is shown as 120(+6.5), with the part in brackets in
  // green.
  const std::string value = engine::format("{0}", MasterHelper::Round(now.value, 2));
  return isAtTop ? value : value + engine::format("(<color=#{0}>+{1:0.##}</color>)", Const::COLOR_GREEN, gain);
}

// The rank is written in red while the player's own is lower.
void TabItemInfo::ShowRank(const DataItem& item) {
  // Here lvRequire holds the number of a military rank, not a level.
  const DB_Military& rank = MilitaryManager::Instance()->GetDbMilitary(static_cast<EMilitaryRank>(item.lvRequire));
  const std::string name = Localized(rank.name);
  // One answer decides both the colour and the lock, so they can't disagree.
  const bool isTooHigh = !ItemManager::IsRankEnough(item);
  txtNameRank->setText(isTooHigh ? Colored("FF1E1E", name) : name);
  UIExtention::SetSprite(imgIcon, rank.iconRank);
  objLock->setActive(isTooHigh);
}
