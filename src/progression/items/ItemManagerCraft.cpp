// Which items can be crafted together, and what becomes of them.
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "engine/At.h"
#include "progression/items/ItemManager.h"
#include "sdk/analytics/LogServer.h"

namespace {

// The star comes from the catalogue entry, not from the one saved in the DataItem, so two items
// are of one kind exactly when their entries agree in all four fields.
ItemManager::CraftKind kindOf(const DB_Item& item) {
  return {item.rarity, item.position, item.type.resType, item.star};
}

}

// ---- What can be crafted

ItemManager::CraftCells ItemManager::GetArrayCheckCraftItem(const std::vector<DataItemRef>& items) const {
  CraftCells cells;
  // A cell comes into being only together with its first item, so no cell is empty and the other
  // methods may call front() on one. Inside a cell the items keep the order of the list.
  for (const DataItemRef& item : items) cells[kindOf(GetDbItem(item->type))].push_back(item);
  return cells;
}

std::vector<DataItemRef> ItemManager::GetListCraftItem(const CraftCells& cells, const DB_Item& item,
                                                       bool& canCraft) const {
  canCraft = false;
  // Throws when the chain has no step for this rarity and star.
  const DB_StatsItemRarity& step = dbCraftItem->GetConditionCheckCraftItem(item.rarity, item.star);
  if (step.IsMax) return {};
  std::vector<DataItemRef> list;
  // When the step allows mixed sets, the cells of every set in the catalogue are joined. With two
  // items of one set and one of another, and three required, that is enough; under isSameSet it
  // isn't. The item asked about counts too if it is in the cells.
  for (const auto& set : dbItem->_dbSetItem) {
    if (step.isSameSet && set->typeSet != item.type.resType) continue;
    const auto cell = cells.find({item.rarity, item.position, set->typeSet, item.star});
    if (cell != cells.end()) list.insert(list.end(), cell->second.begin(), cell->second.end());
  }
  canCraft = engine::countOf(list) >= step.require;
  return list;
}

bool ItemManager::CanCraft(const CraftCells& cells, const DataItem& item) const {
  bool canCraft = false;
  GetListCraftItem(cells, GetDbItem(item.type), canCraft);
  return canCraft;
}

bool ItemManager::HasCraftItem() const {
  const CraftCells cells = GetArrayCheckCraftItem(ListItemOwn);
  // Whether an item can be crafted depends on its kind alone, so one item stands for its whole
  // cell.
  return std::ranges::any_of(cells, [&](const auto& cell) { return CanCraft(cells, *cell.second.front()); });
}

bool ItemManager::HasCraftItemFor(const DataUnit& tank) const {
  const CraftCells cells = GetArrayCheckCraftItem(ListItemOwn);
  const auto isBetter = [&](const CraftKind& material) {
    const DataItemRef worn = FindInSlot(tank.ListItem, material.position);
    if (!worn) return true;
    const CraftKind own = kindOf(GetDbItem(worn->type));
    // Rarity decides first, and the star only between equal rarities. A material just as good as
    // the worn item is enough, because crafting takes it one step further.
    return std::pair(material.rarity, material.star) >= std::pair(own.rarity, own.star);
  };
  return std::ranges::any_of(
      cells, [&](const auto& cell) { return isBetter(cell.first) && CanCraft(cells, *cell.second.front()); });
}

void ItemManager::SortItemCraft(std::vector<DataItemRef>& items, const CraftCells& cells) const {
  // Each kind is judged once here, so that the partition needs only a lookup per item. Items whose
  // kind isn't in the cells go to the back.
  std::set<CraftKind> craftable;
  for (const auto& [kind, cell] : cells) {
    if (CanCraft(cells, *cell.front())) craftable.insert(kind);
  }
  std::ranges::stable_partition(
      items, [&](const DataItemRef& item) { return craftable.contains(kindOf(GetDbItem(item->type))); });
}

std::vector<std::vector<DataItemRef>> ItemManager::GetAllItemCraft(const CraftCells& cells) const {
  std::vector<std::vector<DataItemRef>> groups;
  for (const auto& [kind, items] : cells) {
    const DB_StatsItemRarity& step = dbCraftItem->GetConditionCheckCraftItem(kind.rarity, kind.star);
    if (kind.rarity > ERarity::Blue || step.IsMax) continue;
    // Groups are cut from a single cell, so they never mix sets, even where the step would allow
    // it. Seven items with three required give two groups, and the seventh stays out.
    for (auto first = items.begin(); items.end() - first >= step.require; first += step.require) {
      groups.emplace_back(first, first + step.require);
    }
  }
  std::ranges::stable_sort(groups,
                           [this](const auto& a, const auto& b) { return CompareItem(*a.front(), *b.front()); });
  return groups;
}

bool ItemManager::CanCraftTogether(const std::vector<DataItemRef>& items) const {
  if (items.empty()) return false;
  const DB_Item& main = GetDbItem(items.front()->type);
  bool canCraft = false;
  const std::vector<DataItemRef> allowed = GetListCraftItem(GetArrayCheckCraftItem(ListItemOwn), main, canCraft);
  // Counting from the allowed side uncovers duplicates and strangers alike: for {A, A, B} only two
  // allowed items are found against a list of three, so it is refused. An item that is worn or of
  // another kind isn't among the allowed ones and fails the same way. At the last step nothing is
  // allowed, and the count is 0.
  const auto different =
      std::ranges::count_if(allowed, [&](const auto& one) { return std::ranges::count(items, one); });
  return different == engine::countOf(items) &&
         different == dbCraftItem->GetConditionCheckCraftItem(main.rarity, main.star).require;
}

// ---- Crafting

DataItem ItemManager::GetResultCraft(const DataItem& main) const {
  const DB_Item& db = GetDbItem(main.type);
  // Throws at the last step, so callers must have ruled that out first.
  const DB_StatsItemRarity& next = dbCraftItem->GetNextCraftItem(db.rarity, db.star);
  DataItem result = main;
  result.type = GetTypeItem(main.type.resType, next.rarity, db.position, next.star);
  // The star is kept in the item as well as in its type, and GetLevelMaxItem reads the item's own,
  // so both have to move on together.
  result.star = static_cast<std::uint8_t>(next.star);
  return result;
}

ItemManager::Crafted ItemManager::CraftItem(const std::vector<DataItemRef>& items) {
  return CanCraftTogether(items) ? Craft({items}) : Crafted{};
}

ItemManager::Crafted ItemManager::CraftAll() {
  auto groups = GetAllItemCraft(GetArrayCheckCraftItem(ListItemOwn));
  // Craft takes the first item as the main one, so the highest level must lead. From levels 3, 8
  // and 5 the result has level 8, and the other two are refunded.
  for (auto& group : groups) std::ranges::stable_sort(group, std::greater(), &DataItem::level);
  return groups.empty() ? Crafted{} : Craft(groups);
}

// The first item of each group is its main one, whose level lives on in the result.
ItemManager::Crafted ItemManager::Craft(const std::vector<std::vector<DataItemRef>>& groups) {
  std::vector<DataItem> results;
  std::vector<DataItemRef> used;
  std::vector<DataResource> refund;
  for (const std::vector<DataItemRef>& group : groups) {
    results.push_back(GetResultCraft(*group.front()));
    used.insert(used.end(), group.begin(), group.end());
    // The main item is left out of the refund because its level goes on in the result; paying for
    // it as well would give the player its price twice.
    for (const DataItemRef& material : std::span(group).subspan(1)) {
      std::ranges::copy(GetResRecycling(*material), std::back_inserter(refund));
    }
  }

  // AddItem has saved the results before the materials are removed, so a stop in between leaves
  // the player with both rather than with neither.
  Crafted crafted{.items = AddItem(results)};
  RemoveItem(used);
  crafted.refund = DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::none, LogServer::RecyclingItem, refund);
  // Counts results and not calls: four groups in one CraftAll are four crafts for the task.
  GameManager::OnAddProgressTask(ETaskName::CraftItemXTimes, engine::countOf(results), true);
  return crafted;
}
