/*
 * Looks up the steps of the craft chain and works out what item levels cost. The chain is searched
 * by rarity and star, and the step after a match is simply its neighbour, so the order of the
 * table matters. One summing method stands behind the price of a single level, of as many as can
 * be paid, and of the refund, so all three agree.
 */
#include "progression/items/ItemTables.h"

#include "data/Wallet.h"
#include "engine/Numbers.h"
#include "records/Clamped.h"

DESCRIBE(DB_StatsItemRarity, void, name, rarity, star, require, isSameSet)
DESCRIBE(DB_CraftItemSO, void, data)
DESCRIBE(DB_ResUpgradeItemSO, void, _resGoldPerUpgrade, _resBookPerUpgrade, _levelPerUpgrade)

namespace {

// The slot serves as the id of the books, so each slot has books of its own.
std::vector<DataResource> booksAndGold(DB_ResUpgradeItemSO::Price price, EItemPosition position) {
  return {DataResource::Init(RES_type::BookUpgradeItem, static_cast<std::int16_t>(position), price.books),
          Wallet::Gold(price.gold)};
}

}

void DB_CraftItemSO::Setup() {
  // IsMax isn't among the described fields, so it has to be set here once the steps are in place.
  for (DB_StatsItemRarity& step : data) step.IsMax = &step == &data.back();
}

const DB_StatsItemRarity& DB_CraftItemSO::GetConditionCheckCraftItem(ERarity rarity, int star) const {
  const auto found = std::ranges::find_if(data, [&](const auto& step) { return step.Is(rarity, star); });
  if (found == data.end()) throw std::out_of_range("the craft chain has no such rarity and star");
  return *found;
}

const DB_StatsItemRarity& DB_CraftItemSO::GetNextCraftItem(ERarity rarity, int star) const {
  // Throws std::out_of_range after the last step, just as the lookup does for an unknown one.
  return data.at(static_cast<std::size_t>(&GetConditionCheckCraftItem(rarity, star) - data.data()) + 1);
}

DB_ResUpgradeItemSO::Price DB_ResUpgradeItemSO::GetPrice(int fromLevel, int toLevel) const {
  Price sum;
  for (int level = fromLevel; level < toLevel; ++level) {
    // Finds the first band whose last level isn't below this one. With bands ending at 10 and 20,
    // leaving level 10 costs the first price and leaving 11 the second; level 25 lies past the end
    // and is held at the second.
    const auto band = std::ranges::lower_bound(_levelPerUpgrade, level);
    const int index =
        std::min(static_cast<int>(band - _levelPerUpgrade.begin()), static_cast<int>(_levelPerUpgrade.size()) - 1);
    sum.gold = engine::addSaturated(sum.gold, Clamped(_resGoldPerUpgrade, index));
    sum.books = engine::addSaturated(sum.books, Clamped(_resBookPerUpgrade, index));
  }
  return sum;
}

DB_ResUpgradeItemSO::Upgrade DB_ResUpgradeItemSO::GetResUpgrade(const DataItem& item, EItemPosition position) const {
  std::vector<DataResource> price = booksAndGold(GetPrice(item.level, item.level + 1), position);
  // Puts the gold first; the other two methods list the books first.
  std::ranges::reverse(price);
  return {price, Wallet::CanPay(price) ? item.level + 1 : item.level};
}

DB_ResUpgradeItemSO::Upgrade DB_ResUpgradeItemSO::GetMaxResUpgrade(const DataItem& item, EItemPosition position,
                                                                   int maxLevel) const {
  // Always the whole price from the item's present level, so the loop tests the sum and not just
  // the next step. If not even one level can be paid, the level stays and the amounts are zero.
  const auto priceUpTo = [&](int level) { return booksAndGold(GetPrice(item.level, level), position); };
  int lvCheck = item.level;
  while (lvCheck < maxLevel && Wallet::CanPay(priceUpTo(lvCheck + 1))) ++lvCheck;
  return {priceUpTo(lvCheck), lvCheck};
}

std::vector<DataResource> DB_ResUpgradeItemSO::GetResRecycling(const DataItem& item, EItemPosition position) const {
  // An item at level 4 gives back the price of leaving levels 1, 2 and 3; one at level 1 gives
  // back amounts of zero.
  return booksAndGold(GetPrice(1, item.level), position);
}
