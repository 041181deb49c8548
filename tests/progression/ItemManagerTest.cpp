/*
 * Checks how items are chosen for a tank, priced, recycled and combined, on the player that
 * PlayerTest sets up. The tests make items through the manager, let it act, and then compare the
 * ids a tank wears, its power or the computed prices. Items and resources add up within a test, so
 * the order of the steps matters.
 */
#include "progression/items/ItemManager.h"

#include <gmock/gmock.h>

#include "data/PlayerTest.h"
#include "framework/NotiEventDispatcher.h"

namespace {

using testing::ElementsAre;

const DataTypeResource Kettlebug{RES_type::Char_Player, 0};

class ItemManagerTest : public PlayerTest {
 protected:
  static ItemManager& items() { return *ItemManager::Instance(); }
  // The rank becomes lvRequire, the rank a player needs to wear the item. The casts are there
  // because braces refuse to narrow an int, and [0] takes the single item out of the returned
  // list.
  static DataItemRef add(RES_type set, ERarity rarity, EItemPosition position, int rank = 0, int level = 1) {
    const DataTypeResource type = items().GetTypeItem(set, rarity, position, 0);
    return items().AddItem(
        {{.type = type, .level = static_cast<std::int16_t>(level), .lvRequire = static_cast<std::int16_t>(rank)}})[0];
  }
  // Ids in the order of the tank's list. The tank must be owned, as the result of GetOwned is used
  // at once.
  static std::vector<int> worn() {
    std::vector<int> ids;
    for (const DataItemRef& item : hub().GetOwned(Kettlebug)->ListItem) ids.push_back(item->id);
    return ids;
  }
};

TEST_F(ItemManagerTest, TheBestItemsThatTheRankAllowsArePutOn) {
  EXPECT_FALSE(items().HasItemEquip(*hub().GetCurrentDataUnit()));
  const int old = add(RES_type::Item_Tank, ERarity::Common, EItemPosition::Gear)->id;
  // Put on by hand, so that the automatic choice has something worse to replace.
  items().EQuipItem(Kettlebug, old);
  const int better = add(RES_type::Item_Heal, ERarity::Blue, EItemPosition::Gear)->id;
  // Rarer than the blue one, but it needs rank 5, which this player hasn't reached, so it must be
  // passed over.
  add(RES_type::Item_Heal, ERarity::Red, EItemPosition::Gear, 5);
  const int motor = add(RES_type::Item_Dame, ERarity::Green, EItemPosition::Motor)->id;
  EXPECT_TRUE(items().HasItemEquip(*hub().GetCurrentDataUnit()));
  items().AutoEquipItem(Kettlebug);
  // ElementsAre also checks the order: the motor stands first although it was made last.
  EXPECT_THAT(worn(), ElementsAre(motor, better));
  restart();
  EXPECT_THAT(worn(), ElementsAre(motor, better));
  // Four items were made and two are worn, so two remain here. GetDataItem still finds the old
  // one.
  EXPECT_EQ(items().ListItemOwn.size(), 2u);
  EXPECT_EQ(items().GetDataItem(old)->id, old);
  // Removing an item that is worn also takes it off the tank.
  items().RemoveItem({items().GetDataItem(motor)});
  EXPECT_THAT(worn(), ElementsAre(better));
  EXPECT_EQ(items().GetDataItem(motor), nullptr);
}

TEST_F(ItemManagerTest, TheBestIsWhatMakesTheTankStrongest) {
  // At level 20 the blue weapon beats a purple one at level 1. Once the purple one reaches level
  // 20 too, it wins, so neither rarity nor level decides alone.
  const int grown = add(RES_type::Item_Tank, ERarity::Blue, EItemPosition::MainWeapon, 0, 20)->id;
  const DataItemRef fresh = add(RES_type::Item_Tank, ERarity::Purple, EItemPosition::MainWeapon);
  items().AutoEquipItem(Kettlebug);
  EXPECT_THAT(worn(), ElementsAre(grown));
  items().UpgradeItem(fresh, 20);
  items().AutoEquipItem(Kettlebug);
  EXPECT_THAT(worn(), ElementsAre(fresh->id));
}

TEST_F(ItemManagerTest, TwoSetsTogetherAreStrongerThanAnyAlone) {
  constexpr std::array Sets{RES_type::Item_Tank, RES_type::Item_Heal, RES_type::Item_Dame, RES_type::Item_TankDame};
  const auto power = [] { return DataManager::Instance()->GetCurrentPower(); };
  std::vector<int> alone;
  for (const RES_type set : Sets) {
    // Clears the tank, so that each round measures one full set by itself. The items stay owned,
    // and at the end the manager can choose among all four sets.
    items().AutoUnequip(Kettlebug);
    for (const EItemPosition place : engine::allOf<EItemPosition>())
      items().EQuipItem(Kettlebug, add(set, ERarity::Purple, place)->id);
    alone.push_back(power());
  }
  items().AutoEquipItem(Kettlebug);
  // Strictly greater: merely finding the best single set again would fail.
  EXPECT_GT(power(), std::ranges::max(alone));
}

TEST_F(ItemManagerTest, LevelsArePricedInBandsAndPaidBackInFull) {
  const DataItemRef gear = add(RES_type::Item_Tank, ERarity::Green, EItemPosition::Gear);
  // Takes the first two entries as they stand, so the order within a price is checked along with
  // the amounts.
  const auto amounts = [](const std::vector<DataResource>& price) {
    return std::pair(price[0].amount, price[1].amount);
  };
  auto upgrade = items().GetResUpgrade(*gear, false);
  EXPECT_EQ(amounts(upgrade->price), std::pair(300, 1));  // gold, then books
  EXPECT_EQ(upgrade->level, 1);                           // nothing to pay with

  // Enough for ten steps at 300 and two at 1500, with 1499 left over, one short of a third. From
  // level 1 that makes twelve steps, so level 13 for 6000 gold.
  hub().AddRes({RES_type::Gold, 0}, 300 * 10 + 1500 * 2 + 1499, "test");
  hub().AddRes({RES_type::BookUpgradeItem, 5}, 100, "test");
  // With false the offer is a single step, with true it is as many as the player can pay for.
  EXPECT_EQ(items().GetResUpgrade(*gear, false)->level, 2);
  EXPECT_TRUE(items().HasNotiUpgradeItem());
  upgrade = items().GetResUpgrade(*gear, true);
  EXPECT_EQ(upgrade->level, 13);
  EXPECT_EQ(amounts(upgrade->price), std::pair(18, 6000));  // books, then gold
  items().UpgradeItem(gear, 13);
  // Recycling returns the same 18 books and 6000 gold that the twelve steps were priced at.
  EXPECT_EQ(amounts(items().GetResRecycling(*gear)), std::pair(18, 6000));
  items().UpgradeItem(gear, 15);
  // At level 15 this green item has no further step, and the result is empty.
  EXPECT_FALSE(items().GetResUpgrade(*gear, false));
}

TEST_F(ItemManagerTest, ThreeOfAKindMakeABetterOne) {
  // Seven are two groups of three and one left over, hence two crafts below.
  for (int i = 0; i < 7; ++i) add(RES_type::Item_Tank, ERarity::Common, EItemPosition::Gear);
  EXPECT_TRUE(items().HasCraftItem());
  EXPECT_EQ(items().GetAllItemCraft(items().GetArrayCheckCraftItem(items().ListItemOwn)).size(), 2u);
  // Leaves two items, one too few. The range is copied into a vector of its own, because the
  // removal changes the list it comes from.
  items().RemoveItem(std::vector(items().ListItemOwn.begin() + 2, items().ListItemOwn.end()));
  EXPECT_FALSE(items().HasCraftItem());
  add(RES_type::Item_Dame, ERarity::Common, EItemPosition::Gear);  // this step takes any set
  EXPECT_TRUE(items().HasCraftItem());
}

TEST_F(ItemManagerTest, CraftingHelpsATankThatWearsNothingBetter) {
  const DataUnit& tank = *hub().GetCurrentDataUnit();
  const auto addThree = [](ERarity rarity) {
    for (int i = 0; i < 3; ++i) add(RES_type::Item_Tank, rarity, EItemPosition::Gear);
  };
  // The tank wears green gear. Three common items can be combined, but the result wouldn't improve
  // on that, so only the general check is true. Three green ones make something better, and then
  // the check for this tank is true as well.
  add(RES_type::Item_Tank, ERarity::Green, EItemPosition::Gear);
  items().AutoEquipItem(tank.type);
  addThree(ERarity::Common);
  EXPECT_TRUE(items().HasCraftItem());
  EXPECT_FALSE(items().HasCraftItemFor(tank));
  addThree(ERarity::Green);
  EXPECT_TRUE(items().HasCraftItemFor(tank));
}

}
