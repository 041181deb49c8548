/*
 * Holds the item catalogue, finds items in it and draws random ones. Setup must run first: it
 * copies the shared rows into sets that have none, completes each item and indexes it in dicItem,
 * which FindDbItem and GetDbItem read. SetupRates turns rates into the sorted shares that
 * GetRarityItem walks. Random kinds become an optional rarity and place, and the last
 * GetRandomItemType then narrows from set to row to item. dicItem points into the sets' vectors,
 * so these must not be resized after Setup.
 */
#include "records/tables/DataBaseItemSO.h"

#include "engine/At.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "records/Clamped.h"

DESCRIBE(DB_BonusAtribute, void, type, value)
DESCRIBE(DB_RateItemByRarity, void, rarity, rate)
DESCRIBE(DataBaseItemSO, void, _dbSetItem, rowsOfSets, hiddenStatsOfSets, iconPosition, bgSlotItem, rateByRarity,
         bonusAtributes, spriteItems)

namespace {

// The underscore keeps plain RandomItem apart from the kinds that name a rarity.
constexpr std::string_view RandomOfRarity = "RandomItem_";

// The first row that has the wanted value, or any row when none is wanted.
template <class Row, class Value>
const Row& wantedOrAny(engine::Random& luck, const std::vector<Row>& rows, Value Row::* member,
                       const std::optional<Value>& wanted) {
  // Only an open choice uses up a draw.
  if (!wanted) return luck.oneOf(rows);
  const auto found = std::ranges::find(rows, *wanted, member);
  if (found == rows.end()) throw std::out_of_range("the item catalogue has no such row");
  return *found;
}

// Such as "items/kitchen-blue-motor".
std::string pictureOf(const DataSetItem& set, const DB_Item& item) {
  // Reads the item's rarity, so that must be filled in before; the place with value 2 gives
  // "motor".
  return engine::lowerCase(engine::format("items/{0}-{1}-{2}", set.name, engine::nameOf(item.rarity),
                                          DataBaseItemSO::GetPositionItemKey(item.position)));
}

}

void DataBaseItemSO::Setup() {
  SetupRates();
  dicItem.clear();
  for (const auto& set : _dbSetItem) {
    // Copies, not references: each set writes its own type into its items.
    if (set->dataRarityItem.empty()) set->dataRarityItem = rowsOfSets;
    if (set->hiddenStatsItems.empty()) set->hiddenStatsItems = hiddenStatsOfSets;
    for (DataRarityItem& row : set->dataRarityItem) {
      for (DB_Item& item : row.data) {
        item.type = {set->typeSet, item.id};
        item.rarity = row.rarity;
        item.star = static_cast<std::uint8_t>(row.star);
        item.maxLevel = row.maxLevel;
        if (item.icon.empty()) item.icon = pictureOf(*set, item);
        // The key comes from set and id alone, so an id may stand only once in all rows of a set.
        if (!dicItem.emplace(item.type.Code(), &item).second) {
          throw std::logic_error("two items are called " + DataTypeResource::GetKeyRes(item.type));
        }
      }
    }
  }
}

void DataBaseItemSO::SetupRates() {
  float sum = 0;
  for (const DB_RateItemByRarity& entry : rateByRarity) sum += entry.rate;
  // Rates of 60, 30 and 10 become 0.6, 0.3 and 0.1, and are then sorted from the smallest up. The
  // sum must not be 0.
  for (DB_RateItemByRarity& entry : rateByRarity) entry.weith = entry.rate / sum;
  std::ranges::stable_sort(rateByRarity, {}, &DB_RateItemByRarity::weith);
}

const DB_Item* DataBaseItemSO::FindDbItem(const DataTypeResource& type) const {
  const auto found = dicItem.find(type.Code());
  return found == dicItem.end() ? nullptr : found->second;
}

const DB_Item& DataBaseItemSO::GetDbItem(const DataTypeResource& type) const {
  if (const DB_Item* const item = FindDbItem(type)) return *item;
  throw std::out_of_range("there is no item " + DataTypeResource::GetKeyRes(type));
}

const DataSetItem& DataBaseItemSO::GetDbSetItem(RES_type set) const {
  for (const auto& data : _dbSetItem) {
    if (data->typeSet == set) return *data;
  }
  throw std::out_of_range("there is no set " + KindName(set));
}

const std::vector<GroupHiddenStatsItem>& DataBaseItemSO::GetGroupHiddenStats(RES_type set,
                                                                             EItemPosition position) const {
  const auto& places = GetDbSetItem(set).hiddenStatsItems;
  const auto found = std::ranges::find(places, position, &HiddenStatsItem::positionItem);
  if (found == places.end()) throw std::out_of_range("a set lacks the effects of a place");
  return found->group;
}

HiddenStatsList DataBaseItemSO::GetHiddenStats(const DB_Item& item) const {
  HiddenStatsList effects;
  for (const GroupHiddenStatsItem& group : GetGroupHiddenStats(item.type.resType, item.position)) {
    // Groups must stand in rising rarity: the first one above the item's ends the walk, and lower
    // ones after it would be missed.
    if (group.rarity > item.rarity) break;
    effects.insert(effects.end(), group.hiddenStats.begin(), group.hiddenStats.end());
  }
  return effects;
}

float DataBaseItemSO::GetBonusStats(float baseStats, int lvRequire, EItemAttributes type) const {
  const bool grows = std::ranges::count(bonusAtributes, type, &DB_BonusAtribute::type) > 0;
  // A tenth of the base for each rank: base 200 and rank 3 give 60.
  return grows ? static_cast<float>(lvRequire) * baseStats * 0.1f : 0;
}

const DB_SpriteItem& DataBaseItemSO::GetDbSpriteItem(ERarity rarity) const {
  const DB_SpriteItem* const sprites = engine::findBy(spriteItems, rarity, &DB_SpriteItem::rarity);
  // The first row stands in for a missing rarity, so common must be authored first; an empty table
  // throws.
  return sprites ? *sprites : spriteItems.at(0);
}

std::string DataBaseItemSO::GetBgItem(ERarity rarity, int star) const {
  return Clamped(GetDbSpriteItem(rarity).bg, star);
}

std::string DataBaseItemSO::GetKeySetItem(RES_type set) {
  switch (set) {
    case RES_type::Item_Tank:
      return "set_tank";
    case RES_type::Item_Heal:
      return "set_heal";
    case RES_type::Item_Dame:
      return "set_dame";
    case RES_type::Item_TankDame:
      return "set_tankdame";
    default:
      return {};
  }
}

std::string DataBaseItemSO::GetPositionItemKey(EItemPosition position) {
  static constexpr std::array Keys{"main_weapon", "sub_weapon", "motor", "bullet", "shield", "gear"};
  // Keys follow the numeric order of EItemPosition. A negative value becomes a huge index and so
  // gets the empty key too.
  const auto index = static_cast<std::size_t>(position);
  return index < Keys.size() ? Keys[index] : "";
}

DataTypeResource DataBaseItemSO::GetRandomItemType(RES_type randomType, std::int16_t id) const {
  const std::string kind = KindName(randomType);
  if (kind.starts_with(RandomOfRarity)) {
    // RandomItem_Blue with id 2 asks for a blue motor from any set.
    const auto position = id == -1 ? std::nullopt : std::optional(static_cast<EItemPosition>(id));
    return GetRandomItemType({}, engine::fromName<ERarity>(kind.substr(RandomOfRarity.size())), position);
  }
  // From here on an id counts only for RandomItem; another kind leaves everything to chance.
  const bool hasRarity = randomType == RES_type::RandomItem && id != -1;
  return GetRandomItemType({}, hasRarity ? std::optional(static_cast<ERarity>(id)) : std::nullopt, {});
}

DataTypeResource DataBaseItemSO::GetRandomItemType(std::optional<RES_type> set, std::optional<ERarity> rarity,
                                                   std::optional<EItemPosition> position) const {
  return GetRandomItemType(engine::Random::shared(), set, rarity, position);
}

DataTypeResource DataBaseItemSO::GetRandomItemType(engine::Random& luck, std::optional<RES_type> set,
                                                   std::optional<ERarity> rarity,
                                                   std::optional<EItemPosition> position) const {
  const DataSetItem& items = set ? GetDbSetItem(*set) : *luck.oneOf(_dbSetItem);
  // A wanted rarity takes its first row, so its star is not drawn; without one, a draw over all
  // rows settles rarity and star together.
  const DataRarityItem& row = wantedOrAny(luck, items.dataRarityItem, &DataRarityItem::rarity, rarity);
  return wantedOrAny(luck, row.data, &DB_Item::position, position).type;
}

ERarity DataBaseItemSO::GetRarityItem(ERarity fromRare, ERarity toRare) const {
  const float draw = engine::Random::shared().fraction(0, 1);
  for (const DB_RateItemByRarity& entry : rateByRarity) {
    // Each share is compared by itself, not added to those before. With 0.1, 0.3 and 0.6, a draw
    // of 0.2 gives the rarity of 0.3; 0.7 exceeds them all and gives Common, even outside the
    // range.
    if (fromRare <= entry.rarity && entry.rarity <= toRare && draw <= entry.weith) return entry.rarity;
  }
  return ERarity::Common;
}
