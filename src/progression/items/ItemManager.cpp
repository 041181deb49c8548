/*
 * Keeps the player's items, tells which of them make a tank strongest, and prices their upgrades.
 * A free item stands in ListItemOwn and a worn one in the list of its tank, never meant to be in
 * both. Changes of place go through TakeOff, TakeBack and PutOn, which note the sets and tanks
 * they touch. SaveItem then sorts the free items, writes the files noted and wakes the
 * notification dots, so it has to end each such change.
 */
#include "progression/items/ItemManager.h"

#include "data/account/AccountPart.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ListenToSync.h"
#include "data/ranks/MilitaryManager.h"
#include "engine/At.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/store/SaveLoadUtil.h"
#include "framework/ui/Colored.h"
#include "framework/ui/MutilLanguage.h"
#include "framework/ui/NumberText.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

DESCRIBE(ItemManager, engine::Component, dbItem, _dbResUpgradeItem, dbCraftItem)

namespace {

// These are the free items only. What is worn belongs to the tanks' own data.
const AccountPart Items([](DataOther& account) { account.items = ItemManager::Instance()->ListItemOwn; });

// Each of these kinds has a file of its own, and loading goes by this list. Items of a kind that
// is not in it would be saved but not read again.
constexpr std::array Sets{RES_type::Item_Tank, RES_type::Item_Heal, RES_type::Item_Dame, RES_type::Item_TankDame};

// The name of the kind is part of the file name, so changing what KindName gives would cut off the
// items saved so far.
std::string getPathLoadSetItem(RES_type set) {
  return "item_own_" + KindName(set) + ".eedxc";
}

auto& ownedTanks() {
  return DataManager::Instance()->AllDataTankOwn;
}

// Adds up what a tank's items bring it. All else that makes it strong is worked out once, since they are tried on by
// thousands.
class FittingRoom {
 public:
  // The tank is taken by value, so its items can be cleared here without undressing the player's
  // tank. They must be gone before `bare_` is worked out, or With would count them a second time.
  explicit FittingRoom(DataUnit tank) : base_(ConfigStats::GetUnitStats(tank)) {
    tank.ListItem.clear();
    bare_ = ConfigStats::GetPlayerStats(tank, false).Numbers();
  }

  const Stats& Bare() const { return bare_; }
  // Takes the sum so far by value and returns a new one, so the caller can go back to the old sum
  // and try another item from there.
  Stats With(const DataItem& item, Stats stats) const {
    ConfigStats::AddItem(stats, base_, item);
    stats.DicHiddenStats.clear();  // which don't count
    return stats;
  }
  // The stats are those with all the items.
  int Power(Stats stats, const std::vector<DataItemRef>& items) const {
    // What the sets bring depends on the whole list, so it is added once at the end and never item
    // by item.
    ConfigStats::AddSets(stats, base_, items);
    return ConfigStats::GetPower(stats);
  }
  int PowerIn(const std::vector<DataItemRef>& items) const {
    Stats stats = bare_;
    for (const DataItemRef& item : items) stats = With(*item, stats);
    return Power(stats, items);
  }

 private:
  Stats base_, bare_;
};

}

void ItemManager::onCreated() {
  Singleton::onCreated();
  dbCraftItem->Setup();
  // Needs the tanks to be loaded, since it asks GetWearer about each item.
  LoadAllDataItemOwn();
  GameManager::OnReceiveGifts->add(this, &ItemManager::OnReceiveGifts);
  ListenToSync(this, &ItemManager::OnSynchData, "CheckErr SynchData Item = {0}");
  auto& dots = NotiEventDispatcher::Instance();
  dots.RegisterCallback(ENotiEvent::Noti_UpgradeItem, [this] { return HasNotiUpgradeItem(); });
  dots.RegisterCallback(ENotiEvent::Noti_CraftItem, [this] { return HasCraftItem(); });
  dots.RegisterCallback(ENotiEvent::Noti_EquipItem,
                        [this] { return HasItemEquip(*DataManager::Instance()->GetCurrentDataUnit()); });
}

// The callbacks hold `this`, so they have to go before the object does.
void ItemManager::onDestroyed() {
  auto& dots = NotiEventDispatcher::Instance();
  dots.RemoveCallBack(ENotiEvent::Noti_UpgradeItem);
  dots.RemoveCallBack(ENotiEvent::Noti_CraftItem);
  dots.RemoveCallBack(ENotiEvent::Noti_EquipItem);
}

// A damaged file is replaced by its last good copy, which may list an item that a tank has put on since.
void ItemManager::LoadAllDataItemOwn() {
  ListItemOwn.clear();
  for (const RES_type set : Sets) {
    const auto items = SaveLoadUtil::LoadData<std::vector<DataItemRef>>(getPathLoadSetItem(set));
    // A set without a readable file is left out, and the others still load.
    if (!items) continue;
    // The tank's word counts: an item that is worn is not taken in here, or it would exist twice
    // under one id.
    std::ranges::copy_if(*items, std::back_inserter(ListItemOwn),
                         [this](const auto& item) { return !GetWearer(item->id); });
  }
  SortDataItem();
}

void ItemManager::SortDataItem() {
  SortBestFirst(ListItemOwn);
}

void ItemManager::SortDicSet(ItemsBySet& sets) const {
  for (auto& [set, items] : sets) SortBestFirst(items);
}

// A list is nearly always in order already, which is the worst case of SortCtrl's quick sort.
void ItemManager::SortBestFirst(std::vector<DataItemRef>& items) const {
  const auto isBetter = [this](const DataItemRef& a, const DataItemRef& b) { return CompareItem(*a, *b); };
  // Equal items keep their order, so the list doesn't jump about between two saves.
  if (!std::ranges::is_sorted(items, isBetter)) std::ranges::stable_sort(items, isBetter);
}

// Keeps the order of the list within each set. A set without items gets no entry.
ItemManager::ItemsBySet ItemManager::GroupBySet(const std::vector<DataItemRef>& items) {
  ItemsBySet sets;
  for (const DataItemRef& item : items) sets[item->type.resType].push_back(item);
  return sets;
}

DataTypeResource ItemManager::GetTypeItem(RES_type set, ERarity rarity, EItemPosition position, int star) const {
  for (const DataRarityItem& row : GetDbSetItem(set).dataRarityItem) {
    // A row that fits but lacks the position doesn't end the search; a later row may still have
    // it.
    if (row.rarity != rarity || row.star != star) continue;
    const auto item = std::ranges::find(row.data, position, &DB_Item::position);
    if (item != row.data.end()) return item->type;
  }
  throw std::out_of_range("a set has no such item");
}

std::vector<DataResource> ItemManager::GetRandomItemByRare(float rate, ERarity fromRare, ERarity toRare, int amount,
                                                           EMilitaryRank maxRank) const {
  // The lower of the player's rank and maxRank. At rank 7 with a maximum of 5 the items ask for 5,
  // and at rank 3 they ask for 3, so the player can wear them at once.
  const auto rank = static_cast<std::int16_t>(std::min(MilitaryManager::Instance()->GetCurRank(), maxRank));
  std::vector<DataResource> drawn;
  for (int i = 0; i < amount; ++i) {
    // Every try is drawn by itself, so `amount` is the most that can come. A rate of 0.25 and four
    // tries give one item on average. At a rate of 1 no try is lost.
    if (engine::Random::shared().fraction(0, 1) > rate) continue;
    const DataTypeResource type = dbItem->GetRandomItemType({}, dbItem->GetRarityItem(fromRare, toRare), {});
    drawn.push_back({.type = type, .amount = 1, .lvRequire = rank});
  }
  return drawn;
}

const std::string& ItemManager::GetIconPostion(EItemPosition position) const {
  return engine::at(dbItem->iconPosition, static_cast<int>(position));
}

std::string ItemManager::GetTextHiddenStats(const HiddenStats& effect, std::string_view color, std::string_view prefix,
                                            std::string_view suffixes, const std::vector<std::string>& colorValue) {
  if (effect.keyDes.empty()) return {};
  std::vector<std::string> values = effect.valueDes;
  // Comes before the colouring, which wraps the number in other text.
  for (std::string& value : values) value = WithDecimals(value);
  // Values and colours are paired by their place. With three values and two colours the third
  // value stays plain, and surplus colours are ignored.
  for (std::size_t i = 0; i < std::min(values.size(), colorValue.size()); ++i) {
    values[i] = Colored(colorValue[i], values[i]);
  }
  const std::vector<engine::FormatValue> arguments(values.begin(), values.end());
  std::string text =
      MutilLanguage::getStringWithKey2(effect.keyDes, StateCapText::None, FormatText::F_String, arguments);
  // Without a text there is no prefix or suffix either, so callers get nothing at all rather than
  // bare decoration.
  if (text.empty()) return text;
  text = std::string(prefix) + text + std::string(suffixes);
  return color.empty() ? text : Colored(color, text);
}

bool ItemManager::IsRankEnough(const DataItem& item) {
  return static_cast<int>(MilitaryManager::Instance()->GetCurRank()) >= item.lvRequire;
}

// Null when the place is free. It returns the first match, which is enough because a tank wears
// one item in each position.
DataItemRef ItemManager::FindInSlot(const std::vector<DataItemRef>& items, EItemPosition position) const {
  const auto found = std::ranges::find(items, position, [this](const DataItemRef& item) { return GetPos(item->type); });
  return found == items.end() ? nullptr : *found;
}

// An item doesn't say who wears it, so all tanks are searched. Null means that no tank has it on.
DataUnitRef ItemManager::GetWearer(int id) const {
  for (const auto& [key, tank] : ownedTanks()) {
    if (std::ranges::count(tank->ListItem, id, &DataItem::id) > 0) return tank;
  }
  return nullptr;
}

int ItemManager::CountItemEquip() const {
  std::size_t count = 0;
  for (const auto& [key, tank] : ownedTanks()) count += tank->ListItem.size();
  return static_cast<int>(count);
}

// Returns the shared record itself, wherever it stands, so a change to it is a change to the
// player's item. Null if the id is nowhere.
DataItemRef ItemManager::GetDataItem(int id) const {
  const DataUnitRef wearer = GetWearer(id);
  const auto& items = wearer ? wearer->ListItem : ListItemOwn;
  const auto found = std::ranges::find(items, id, &DataItem::id);
  return found == items.end() ? nullptr : *found;
}

int ItemManager::MaxItemId() const {
  // Without any items the result is -1, which makes 0 the first id that AddItem gives.
  int highest = -1;
  for (const DataItemRef& item : ListItemOwn) highest = std::max(highest, item->id);
  // Worn items have to count too. With free items 0 and 3 and a worn item 7 the next id is 8; the
  // inventory alone would lead to 4 and later to a clash with 7.
  for (const auto& [key, tank] : ownedTanks()) {
    for (const DataItemRef& item : tank->ListItem) highest = std::max(highest, item->id);
  }
  return highest;
}

std::vector<DataItemRef> ItemManager::AddItem(const std::vector<DataItem>& items) {
  int maxItemId = MaxItemId();
  Touched touched;
  std::vector<DataItemRef> added;
  for (const DataItem& item : items) {
    auto fresh = std::make_shared<DataItem>(item);
    // The id that came with the item is ignored, and a level below 1 becomes 1.
    fresh->id = ++maxItemId;
    fresh->level = std::max<std::int16_t>(item.level, 1);
    ListItemOwn.push_back(fresh);
    touched.sets.insert(item.type.resType);
    added.push_back(std::move(fresh));
  }
  SaveItem(touched);
  // Runs after saving, so listeners find the new items in place. The last argument is true for the
  // final item only.
  for (const DataItemRef& item : added) GameManager::OnAddItem(GetDbItem(item->type), *item, item == added.back());
  return added;
}

// All items of a grant are added together: the quests count up to the last one.
void ItemManager::OnReceiveGifts(std::vector<DataResource>& gifts) {
  std::vector<DataItem> items;
  for (const DataResource& gift : gifts) {
    if (!DataTypeResource::IsItem(gift.type)) continue;
    items.push_back({.type = gift.type, .level = gift.level, .star = gift.star, .lvRequire = gift.lvRequire});
  }
  if (!items.empty()) AddItem(items);
}

void ItemManager::RemoveItem(const std::vector<DataItemRef>& items) {
  Touched touched;
  for (const DataItemRef& item : items) {
    // TakeOff returns nothing for a free item, which then has to leave the inventory. Either way
    // the item ends up in neither place.
    if (!TakeOff(item->id, touched)) std::erase(ListItemOwn, item);
    touched.sets.insert(item->type.resType);
  }
  SaveItem(touched);
}

void ItemManager::EQuipItem(const DataTypeResource& equipUnit, int idItem) {
  const DataItemRef item = GetDataItem(idItem);
  // Only a free item can be put on. One that any tank wears, this one included, is refused before
  // anything has changed.
  if (!item || GetWearer(idItem)) throw std::out_of_range("no free item " + std::to_string(idItem));
  const DataUnitRef wearer = DataManager::Instance()->GetOwned(equipUnit);
  Touched touched;
  // The old item goes back to the inventory first, so the position never holds two.
  if (const DataItemRef worn = FindInSlot(wearer->ListItem, GetPos(item->type))) TakeBack(worn->id, touched);
  PutOn(wearer, item, touched);
  SaveItem(touched);
}

void ItemManager::UnEquipItem(const std::vector<DataItemRef>& items) {
  Touched touched;
  for (const DataItemRef& item : items) TakeBack(item->id, touched);
  SaveItem(touched);
}

// The worth of an item hangs on the others, through the sets, so all combinations are tried.
std::vector<DataItemRef> ItemManager::FindStrongest(const DataUnit& tank) const {
  const FittingRoom room(tank);
  // Rates each candidate as if it were the only item on the tank, which is enough to choose
  // between items of the same set and position.
  const Wardrobe wardrobe = GetBestOfEachSet(tank, [&room](const DataItemRef& item) { return room.PowerIn({item}); });
  // The wardrobe has one entry for each position that something fits. If the tank wears fewer
  // items than that, -1 lets the first full combination win. Otherwise the present items set the
  // mark and only something truly stronger replaces them, so a tie changes nothing.
  const bool hasFreePlace = tank.ListItem.size() < wardrobe.size();
  std::vector<DataItemRef> strongest = tank.ListItem, worn;
  int most = hasFreePlace ? -1 : room.PowerIn(strongest);
  // Picks one item for each position in turn and goes on to the next, with the sum so far passed
  // along. Four sets in each of six positions make 4096 combinations. The function receives itself
  // as `self`, since a lambda can't name itself.
  const auto dressFrom = [&](const auto& self, Wardrobe::const_iterator place, const Stats& stats) -> void {
    if (place == wardrobe.end()) {
      // Copies `worn`, which goes on changing as the search steps back.
      if (const int power = room.Power(stats, worn); power > most) std::tie(most, strongest) = std::tie(power, worn);
      return;
    }
    for (const auto& [set, item] : place->second) {
      worn.push_back(item);
      self(self, std::next(place), room.With(*item, stats));
      worn.pop_back();
    }
  };
  dressFrom(dressFrom, wardrobe.begin(), room.Bare());
  return strongest;
}

// Of what the tank wears and of what it may put on, the items that make it strongest by themselves.
ItemManager::Wardrobe ItemManager::GetBestOfEachSet(const DataUnit& tank, const PowerOfItem& powerOf) const {
  Wardrobe best;
  // Each item is rated once and its power kept, because rating is the costly part.
  std::map<DataItemRef, int> powers;
  const auto consider = [&](const DataItemRef& item) {
    powers[item] = powerOf(item);
    DataItemRef& other = best[GetPos(item->type)][item->type.resType];
    // One item for each position and set is kept, which holds the number of combinations down
    // however full the inventory is. Worn items are considered first and a tie doesn't replace
    // them, so an equal free item never pushes out what is on.
    if (!other || powers[item] > powers[other]) other = item;
  };
  for (const DataItemRef& item : tank.ListItem) consider(item);
  for (const DataItemRef& item : ListItemOwn) {
    // The rank matters only for free items; what the tank wears already is a candidate in any
    // case.
    if (IsRankEnough(*item)) consider(item);
  }
  return best;
}

void ItemManager::AutoEquipItem(const DataTypeResource& type) {
  const DataUnitRef tank = DataManager::Instance()->GetOwned(type);
  const std::vector<DataItemRef> strongest = FindStrongest(*tank);
  // FindStrongest returns the tank's own list when nothing beats it, and then no file is written.
  if (strongest == tank->ListItem) return;
  Touched touched;
  // Walks through a copy, because TakeBack erases from the tank's list. Everything comes off
  // first, even items that stay, so PutOn finds all of them free and every position empty.
  for (const DataItemRef& item : std::vector(tank->ListItem)) TakeBack(item->id, touched);
  for (const DataItemRef& item : strongest) PutOn(tank, item, touched);
  SaveItem(touched);
}

void ItemManager::AutoUnequip(const DataTypeResource& tank) {
  // The copy is needed here too, as the list shrinks while the items are taken back.
  UnEquipItem(std::vector(DataManager::Instance()->GetOwned(tank)->ListItem));
}

// The item is changed in place, and only the file that holds it is written: its tank's if it is
// worn, its set's if not. The price is not taken here.
void ItemManager::UpgradeItem(const DataItemRef& item, int level) {
  item->level = static_cast<std::int16_t>(level);
  if (const DataUnitRef wearer = GetWearer(item->id)) {
    DataManager::Instance()->SaveDataTank(wearer);
  } else {
    SaveAllDataItem(item->type.resType);
  }
}

// Nothing once the item has reached the highest level, which depends on the catalogue and on its
// stars. The quick way asks for as much as possible up to that level, the other for a single
// upgrade.
std::optional<ItemManager::Upgrade> ItemManager::GetResUpgrade(const DataItem& item, bool isQuick) const {
  const DB_Item& db = GetDbItem(item.type);
  const int highest = GetLevelMaxItem(db.maxLevel, item.star);
  if (item.level >= highest) return std::nullopt;

  return isQuick ? _dbResUpgradeItem->GetMaxResUpgrade(item, db.position, highest)
                 : _dbResUpgradeItem->GetResUpgrade(item, db.position);
}

bool ItemManager::CanUpgrade(const DataItem& item) const {
  const auto upgrade = GetResUpgrade(item, false);
  // Having an answer isn't enough: the level in it must also lie above the present one.
  return upgrade && upgrade->level > item.level;
}

std::vector<DataResource> ItemManager::GetResRecycling(const DataItem& item) const {
  // New items start at level 1, so below 2 no upgrade has been paid that could be given back.
  if (item.level < 2) return {};
  return _dbResUpgradeItem->GetResRecycling(item, GetPos(item.type));
}

bool ItemManager::HasNotiUpgradeItem() const {
  std::set<std::pair<EItemPosition, int>> asked;  // items of one place and level cost the same
  return std::ranges::any_of(ListItemOwn, [&](const DataItemRef& item) {
    // The order matters. The rank comes first, so that an item the player can't wear doesn't mark
    // its place and level as asked and hide a usable one. Only then is the price looked up, once
    // for each pair.
    return IsRankEnough(*item) && asked.emplace(GetPos(item->type), item->level).second && CanUpgrade(*item);
  });
}

bool ItemManager::FitsFreePlace(const DataItem& item, const DataUnit& tank) const {
  return IsRankEnough(item) && !FindInSlot(tank.ListItem, GetPos(item.type));
}

// Looks for free positions only. A better item for a position that is taken doesn't count.
bool ItemManager::HasItemEquip(const DataUnit& tank) const {
  return std::ranges::any_of(ListItemOwn, [&](const DataItemRef& item) { return FitsFreePlace(*item, tank); });
}

// Returns the gain as a share of the present power: 250 within reach against 200 now gives 0.25.
// It takes the better of two ways, dressing anew or raising one worn item as far as the quick
// upgrade goes, and doesn't combine them.
float ItemManager::GainWithinReach(const DataUnit& tank) const {
  const FittingRoom room(tank);
  int most = room.PowerIn(FindStrongest(tank));
  for (const DataItemRef& item : tank.ListItem) {
    const auto upgrade = GetResUpgrade(*item, true);
    if (!upgrade) continue;
    std::vector<DataItemRef> items = tank.ListItem;
    // The level is raised on a copy, so trying it out leaves the player's item as it is.
    const auto grown = std::make_shared<DataItem>(*item);
    grown->level = static_cast<std::int16_t>(upgrade->level);
    std::ranges::replace(items, item, grown);
    most = std::max(most, room.PowerIn(items));
  }
  // The lower limit of 1 keeps a tank without power from dividing by zero.
  return static_cast<float>(most) / static_cast<float>(std::max(1, room.PowerIn(tank.ListItem))) - 1;
}

// Takes the item off its tank without putting it into the inventory. Nothing when no tank wears it.
DataItemRef ItemManager::TakeOff(int id, Touched& touched) {
  const DataUnitRef wearer = GetWearer(id);
  if (!wearer) return nullptr;
  const auto place = std::ranges::find(wearer->ListItem, id, &DataItem::id);
  // Holds on to the item, since erasing its place destroys the reference that stood there.
  const DataItemRef item = *place;
  wearer->ListItem.erase(place);
  touched.tanks.insert(wearer);
  return item;
}

// For worn items only: an id that no tank wears throws. The set is noted as well as the tank,
// because the item moves from one file to the other.
void ItemManager::TakeBack(int id, Touched& touched) {
  const DataItemRef item = TakeOff(id, touched);
  if (!item) throw std::out_of_range("no tank wears item " + std::to_string(id));
  ListItemOwn.push_back(item);
  touched.sets.insert(item->type.resType);
}

// Doesn't look at what the position holds, so callers clear it first. Listeners are told before
// the files are written; that is left to SaveItem.
void ItemManager::PutOn(const DataUnitRef& tank, const DataItemRef& item, Touched& touched) {
  const DataItemRef kept = item;  // `item` may stand in the list that loses it
  tank->ListItem.push_back(kept);
  std::erase(ListItemOwn, kept);
  touched.tanks.insert(tank);
  touched.sets.insert(kept->type.resType);
  GameManager::OnEquipItem(*this, *kept);
}

void ItemManager::SaveItem(const Touched& touched) {
  // Sorts first, so that the files are written in the same order as the list in memory.
  SortDataItem();
  for (const RES_type set : touched.sets) SaveAllDataItem(set);
  for (const DataUnitRef& tank : touched.tanks) DataManager::Instance()->SaveDataTank(tank);
  NotiEventDispatcher::Instance().PostEventNoti(ENotiEvent::Noti_CraftItem);
  NotiEventDispatcher::Instance().PostEventNoti(ENotiEvent::Noti_EquipItem);
}

void ItemManager::SaveAllDataItem(RES_type set) const {
  // A set whose last free item has gone is written as an empty list, so that the item doesn't
  // return with the next load.
  SaveLoadUtil::SaveData(DicSetItem()[set], getPathLoadSetItem(set));
}

// Compares by rarity, then stars, level, position and kind, and a later one counts only if all
// before it are equal. A rarer item of level 1 thus stands before a commoner one of level 50.
// Equal items give false both ways, which the standard sort requires.
bool ItemManager::CompareItem(const DataItem& a, const DataItem& b) const {
  const auto rank = [this](const DataItem& item) {
    const DB_Item& db = GetDbItem(item.type);
    return std::tuple(db.rarity, item.star, item.level, db.position, item.type.resType);
  };
  return rank(a) > rank(b);
}

// The scenes load anew after this, and read the files.
void ItemManager::OnSynchData(DataUser& newData) {
  ListItemOwn = newData.OtherData->items;
  // Writes every set, the empty ones too, or items from before the sync would stay in their files.
  for (const RES_type set : Sets) SaveAllDataItem(set);
}
