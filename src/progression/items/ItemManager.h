#pragma once

#include <map>
#include <set>

#include "framework/Singleton.h"
#include "progression/items/ItemTables.h"
#include "records/enums/Progression.h"
#include "records/saved/DataUnit.h"
#include "records/tables/DataBaseItemSO.h"

struct DataUser;

// The player's items. Those that a tank wears are in its ListItem and in its file; all others are here, one file a set.
class ItemManager : public Singleton<ItemManager> {
  DESCRIBED(ItemManager)
 public:
  std::shared_ptr<DataBaseItemSO> dbItem;
  std::shared_ptr<DB_ResUpgradeItemSO> _dbResUpgradeItem;
  std::shared_ptr<DB_CraftItemSO> dbCraftItem;

  std::vector<DataItemRef> ListItemOwn;  // worn by no tank, the best first

  using ItemsBySet = std::map<RES_type, std::vector<DataItemRef>>;  // without the sets that have none
  static ItemsBySet GroupBySet(const std::vector<DataItemRef>& items);
  ItemsBySet DicSetItem() const { return GroupBySet(ListItemOwn); }
  // Puts the best first again after levels have changed.
  void SortDataItem();
  void SortDicSet(ItemsBySet& sets) const;

  void onCreated() override;
  void onDestroyed() override;

  // The catalogue.
  const DB_Item& GetDbItem(const DataTypeResource& type) const { return dbItem->GetDbItem(type); }
  const DataSetItem& GetDbSetItem(RES_type set) const { return dbItem->GetDbSetItem(set); }
  EItemPosition GetPos(const DataTypeResource& type) const { return GetDbItem(type).position; }
  const std::vector<GroupHiddenStatsItem>& GetGroupHiddenStats(RES_type set, EItemPosition position) const {
    return dbItem->GetGroupHiddenStats(set, position);
  }
  HiddenStatsList GetHiddenStats(const DB_Item& item) const { return dbItem->GetHiddenStats(item); }
  static int GetLevelMaxItem(int baseMaxLevel, int star) { return baseMaxLevel + 10 * star; }
  int GetLevelMaxItem(const DataItem& item) const { return GetLevelMaxItem(GetDbItem(item.type).maxLevel, item.star); }
  // The item of a set for a place, at a step of the craft chain.
  DataTypeResource GetTypeItem(RES_type set, ERarity rarity, EItemPosition position, int star) const;
  // The text of an effect, its values and itself in the colours given; empty without a key.
  static std::string GetTextHiddenStats(const HiddenStats& effect, std::string_view color = {},
                                        std::string_view prefix = {}, std::string_view suffixes = {},
                                        const std::vector<std::string>& colorValue = {});

  // `amount` tries, each with the chance `rate`, for an item that asks for the player's own rank, up to `maxRank`.
  std::vector<DataResource> GetRandomItemByRare(float rate, ERarity fromRare, ERarity toRare, int amount,
                                                EMilitaryRank maxRank) const;

  // Pictures.
  const DB_SpriteItem& GetDbSpriteItem(ERarity rarity) const { return dbItem->GetDbSpriteItem(rarity); }
  const std::string& GetIconSet(RES_type set) const { return GetDbSetItem(set).iconSet; }
  const std::string& GetIconPostion(EItemPosition position) const;

  // The player's military rank allows him to equip it.
  static bool IsRankEnough(const DataItem& item);
  // The first of the items that belongs into a slot; nothing when none does.
  DataItemRef FindInSlot(const std::vector<DataItemRef>& items, EItemPosition position) const;
  // Whoever wears an item; nothing when nobody does.
  DataUnitRef GetWearer(int id) const;
  int CountItemEquip() const;  // worn by all tanks together
  DataItemRef GetDataItem(int id) const;

  // Changes to the items. Each is saved before it returns, and refreshes the red dots.
  std::vector<DataItemRef> AddItem(const std::vector<DataItem>& items);
  void RemoveItem(const std::vector<DataItemRef>& items);
  // The item that the tank wore there goes back to the spare ones. Whoever calls it has checked the player's rank.
  void EQuipItem(const DataTypeResource& equipUnit, int idItem);
  void UnEquipItem(const std::vector<DataItemRef>& items);
  // For every place the item with which the tank is strongest, of those that the player's rank allows.
  void AutoEquipItem(const DataTypeResource& tank);
  void AutoUnequip(const DataTypeResource& tank);
  void UpgradeItem(const DataItemRef& item, int level);

  // The price of one level, or of as many as the player can pay; `level` is where it leads, the same level if he can't.
  // Nothing at the highest level.
  using Upgrade = DB_ResUpgradeItemSO::Upgrade;
  std::optional<Upgrade> GetResUpgrade(const DataItem& item, bool isQuick) const;
  bool CanUpgrade(const DataItem& item) const;  // the player can pay its next level
  // All that was paid for its levels.
  std::vector<DataResource> GetResRecycling(const DataItem& item) const;

  // Items that can be crafted together, by what they have in common.
  struct CraftKind {
    ERarity rarity;
    EItemPosition position;
    RES_type set;
    int star;
    auto operator<=>(const CraftKind&) const = default;
  };
  using CraftCells = std::map<CraftKind, std::vector<DataItemRef>>;
  CraftCells GetArrayCheckCraftItem(const std::vector<DataItemRef>& items) const;
  // The items that can join this one; enough of them when `canCraft`.
  std::vector<DataItemRef> GetListCraftItem(const CraftCells& cells, const DB_Item& item, bool& canCraft) const;
  bool CanCraft(const CraftCells& cells, const DataItem& item) const;
  // Groups of items, of blue rarity at most, each of which can be crafted into a better item.
  std::vector<std::vector<DataItemRef>> GetAllItemCraft(const CraftCells& cells) const;

  // Puts those that can be crafted first, and keeps the order otherwise.
  void SortItemCraft(std::vector<DataItemRef>& items, const CraftCells& cells) const;
  // What crafting makes of an item: the next step of the chain, in the same set and slot and at the same level.
  DataItem GetResultCraft(const DataItem& main) const;

  struct Crafted {
    std::vector<DataItemRef> items;
    std::vector<DataResource> refund;  // for the levels of the materials; granted already
  };
  // The first item is the main one. Nothing happens unless they are spare items that the chain allows together.
  Crafted CraftItem(const std::vector<DataItemRef>& items);
  // Every group of GetAllItemCraft at once. Each result has the highest level of its group.
  Crafted CraftAll();

  bool HasNotiUpgradeItem() const;
  bool HasCraftItem() const;
  bool HasCraftItemFor(const DataUnit& tank) const;  // of a better kind than what the tank wears in its place
  // The tank wears nothing in its place, so putting it on costs nothing.
  bool FitsFreePlace(const DataItem& item, const DataUnit& tank) const;
  bool HasItemEquip(const DataUnit& tank) const;  // one of the spare items does
  // How much stronger the tank can be now, as a share of its power: by other items, or by levels for one that it wears.
  float GainWithinReach(const DataUnit& tank) const;

 private:
  // What must be saved after a change.
  struct Touched {
    std::set<RES_type> sets;
    std::set<DataUnitRef> tanks;
  };
  using Wardrobe = std::map<EItemPosition, std::map<RES_type, DataItemRef>>;  // by place and set
  std::vector<DataItemRef> FindStrongest(const DataUnit& tank) const;
  using PowerOfItem = std::function<int(const DataItemRef&)>;
  Wardrobe GetBestOfEachSet(const DataUnit& tank, const PowerOfItem& powerOf) const;
  bool CanCraftTogether(const std::vector<DataItemRef>& items) const;
  Crafted Craft(const std::vector<std::vector<DataItemRef>>& groups);
  int MaxItemId() const;  // of spare and worn items; -1 without any
  void SortBestFirst(std::vector<DataItemRef>& items) const;
  void LoadAllDataItemOwn();
  void OnReceiveGifts(std::vector<DataResource>& gifts);
  void OnSynchData(DataUser& newData);
  DataItemRef TakeOff(int id, Touched& touched);
  void TakeBack(int id, Touched& touched);
  void PutOn(const DataUnitRef& tank, const DataItemRef& item, Touched& touched);
  void SaveItem(const Touched& touched);
  void SaveAllDataItem(RES_type set) const;
  bool CompareItem(const DataItem& a, const DataItem& b) const;
};
