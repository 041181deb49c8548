#pragma once

#include <map>
#include <set>

#include "framework/Singleton.h"
#include "progression/items/DataBaseItemSO.h"
#include "progression/items/ItemTables.h"
#include "records/saved/DataUnit.h"

struct DataUser;

// The player's items. Those that a tank wears are in its ListItem and in its file; all others are here, one file a set.
class ItemManager : public Singleton<ItemManager> {
  DESCRIBED(ItemManager)
 public:
  std::shared_ptr<DataBaseItemSO> dbItem;
  std::shared_ptr<DB_ResUpgradeItemSO> _dbResUpgradeItem;
  std::shared_ptr<DB_CraftItemSO> dbCraftItem;

  std::vector<DataItemRef> ListItemOwn;  // worn by no tank, the best first

  void onCreated() override;
  void onDestroyed() override;

  // The catalogue.
  const DB_Item& GetDbItem(const DataTypeResource& type) const { return dbItem->GetDbItem(type); }
  const DataSetItem& GetDbSetItem(RES_type set) const { return dbItem->GetDbSetItem(set); }
  EItemPosition GetPos(const DataTypeResource& type) const { return GetDbItem(type).position; }
  const std::vector<GroupHiddenStatsItem>& GetGroupHiddenStats(RES_type set, EItemPosition position) const;
  // The effects of an item: those of its rarity and of all lower ones.
  HiddenStatsList GetHiddenStats(const DB_Item& item) const;
  // What the military rank that an item asks for adds to an attribute.
  float GetBonusStats(float baseStats, int lvRequire, EItemAttributes type) const;
  static int GetLevelMaxItem(int baseMaxLevel, int star) { return baseMaxLevel + 10 * star; }
  // The item of a set for a place, at a step of the craft chain.
  DataTypeResource GetTypeItem(RES_type set, ERarity rarity, EItemPosition position, int star) const;
  std::string GetBgItem(ERarity rarity, int star) const;
  // The text of an effect, its values and itself in the colours given; empty without a key.
  static std::string GetTextHiddenStats(const HiddenStats& effect, std::string_view color = {},
                                        std::string_view prefix = {}, std::string_view suffix = {},
                                        const std::vector<std::string>& valueColors = {});

  // Whoever wears an item; nothing when nobody does.
  DataUnitRef GetWearer(int id) const;
  int CountItemEquip() const;  // worn by all tanks together
  DataItemRef GetDataItem(int id) const;

  // Changes. Each is saved before it returns, and the red dots hear of it.
  std::vector<DataItemRef> AddItem(const std::vector<DataItem>& items);
  void RemoveItem(const std::vector<DataItemRef>& items);
  // The place on the tank must be free and the player's rank high enough.
  void EQuipItem(const DataTypeResource& tank, int id);
  void UnEquipItem(const std::vector<DataItemRef>& items);
  // The best item that the player's rank allows, for every place.
  void AutoEquipItem(const DataTypeResource& tank);
  void AutoUnequip(const DataTypeResource& tank);
  void UpgradeItem(const DataItemRef& item, int level);

  // The price of one level, or of as many as the player can pay; `level` is where it leads, the same level if he can't.
  // Nothing at the highest level.
  struct Upgrade {
    std::vector<DataResource> price;
    int level = 0;
  };
  std::optional<Upgrade> GetResUpgrade(const DataItem& item, bool isQuick) const;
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
  // Groups of up to blue items that each make a better one.
  std::vector<std::vector<DataItemRef>> GetAllItemCraft(const CraftCells& cells) const;

  bool HasNotiUpgradeItem() const;
  bool HasCraftItem() const;
  bool HasItemEquip() const;

 private:
  // What must be saved after a change.
  struct Touched {
    std::set<RES_type> sets;
    std::set<DataUnitRef> tanks;
  };
  void LoadAllDataItemOwn();
  void OnSynchData(DataUser& newData);
  DataItemRef TakeOff(int id, Touched& touched);
  void TakeBack(int id, Touched& touched);
  void PutOn(const DataUnitRef& tank, const DataItemRef& item, Touched& touched);
  void Save(const Touched& touched);
  void SaveSet(RES_type set) const;
  bool IsBetter(const DataItem& a, const DataItem& b) const;
};
