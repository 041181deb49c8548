/*
 * Plays through the life of items on the workshop screens: wearing, levelling, recycling, crafting
 * and dropping. The tests put items into the inventory first, then press their way through the
 * screens, and compare the inventory and the held resources with the values from before. Where a
 * result has to be saved, killAndRestart() comes before the checks, and items are looked up again
 * by id or position. pressTwice stands where a hasty second press must not pay or give twice.
 */
#include "battle/levels/GameController.h"
#include "framework/ui/UIManager.h"
#include "progression/items/WinItem.h"
#include "progression/TutorialManager.h"
#include "support/WorkshopTest.h"
#include "widgets/items/ItemUi.h"

namespace {

using EquipmentTest = WorkshopTest;
using enum EItemPosition;
using enum ERarity;

constexpr RES_type Boilerplate = RES_type::Item_Tank, Kitchen = RES_type::Item_Heal;
constexpr DataTypeResource GunBook{RES_type::BookUpgradeItem, 0};
constexpr char Shelf[] = "Items/Content";

TEST_F(EquipmentTest, AnItemTakesThePlaceOfTheOneInItsSlotUnlessItsRankIsTooHigh) {
  const DataItemRef best = giveItem(Boilerplate, Purple, MainWeapon);
  const int good = giveItem(Boilerplate, Green, MainWeapon)->id, plain = giveItem(Kitchen, Common, MainWeapon)->id;
  // A required level above that of the tank makes the purple item refuse, so the tank stays bare
  // after Equip and the window has to be closed by hand.
  best->lvRequire = 15;
  go({"UiMain/Upgrade", "Tabs/Weapon"});
  pressCell(Shelf, 0);
  go({"Actions/Equip"});
  EXPECT_TRUE(tank().ListItem.empty());
  go({"UiItemInforUpgrade/Window/Close"});

  // The plain item goes on first and the better one after it, so the second round has to swap
  // them. The shelf shows purple, green and common in cells 0, 1 and 2.
  for (const int id : {plain, good}) {
    pressCell(Shelf, id == plain ? 2 : 1);
    go({"Actions/Equip"});
    ASSERT_EQ(tank().ListItem.size(), 1u);
    EXPECT_EQ(tank().ListItem[0]->id, id);
  }
  killAndRestart();
  EXPECT_EQ(items().GetWearer(good), hub().GetCurrentDataUnit());
  // Three items were given, yet two are left here: the worn one is kept in the tank's own list and
  // not in this one.
  EXPECT_EQ(items().ListItemOwn.size(), 2u);
}

TEST_F(EquipmentTest, ALevelIsPaidOnceAndRecyclingPaysAllBackOnce) {
  const int id = giveItem(Boilerplate, Blue, MainWeapon)->id;
  const int gold = held(Gold), books = held(GunBook);
  go({"UiMain/Upgrade", "Tabs/Weapon", "Content/Item"});
  pressTwice("Actions/Upgrade");
  // The second press must not buy level 3.
  EXPECT_EQ(items().GetDataItem(id)->level, 2);
  go({"Actions/Quick"});
  EXPECT_EQ(items().GetDataItem(id)->level, items().GetLevelMaxItem(*items().GetDataItem(id)));
  EXPECT_LT(held(GunBook), books);

  go({"Actions/Recycle"});
  pressTwice("Bench/Disassemble");
  killAndRestart();
  // Recycling keeps the item and sets it back to level 1. Gold and books are equal to the amounts
  // from before the first upgrade, so nothing is lost and the double press pays nothing extra.
  EXPECT_EQ(items().GetDataItem(id)->level, 1);
  EXPECT_EQ(held(Gold), gold);
  EXPECT_EQ(held(GunBook), books);
}

TEST_F(EquipmentTest, CraftingUsesItsItemsOnceAndSurvivesAKillDuringTheShow) {
  giveItem(Boilerplate, Common, MainWeapon, 5);
  // The refund is worked out before crafting, because the level 3 item is used up by it.
  const std::vector<DataResource> refund = items().GetResRecycling(*giveItem(Kitchen, Common, MainWeapon, 3));
  giveItem(Kitchen, Common, MainWeapon);
  giveItem(Kitchen, Common, Motor);
  const int gold = held(Gold);
  go({"UiMain/Upgrade", "Tabs/Weapon", "Ways/Craft"});
  for (const std::size_t cell : {0u, 3u, 1u}) pressCell(Shelf, cell);  // the motor doesn't fit
  go({"Page/Craft"});
  // With the motor turned away, two of three places are filled, so Craft does nothing and all four
  // items are still there.
  EXPECT_EQ(items().ListItemOwn.size(), 4u);

  pressCell(Shelf, 2);
  pressTwice("Page/Craft");
  killAndRestart();
  // Three of the four items became one, and the motor is the other. The new one is a green of the
  // first item's set, keeps the highest level, 5, and the gold spent on the level 3 item comes
  // back.
  ASSERT_EQ(items().ListItemOwn.size(), 2u);
  const DataItem& made = *items().ListItemOwn[0];
  EXPECT_EQ(made.type, items().GetTypeItem(Boilerplate, Green, MainWeapon, 0));
  EXPECT_EQ(made.level, 5);
  EXPECT_EQ(held(Gold), gold + std::ranges::find(refund, Gold, &DataResource::type)->amount);
}

TEST_F(EquipmentTest, ACraftIsFollowedByItsRefundAndThenByAnOffer) {
  // The items are at level 2 so that the craft has something to refund; the offer has to wait
  // until that gift is closed.
  for (int i = 0; i < 3; ++i) giveItem(Boilerplate, Common, Motor, 2);
  go({"UiMain/Upgrade", "Tabs/Weapon", "Ways/Craft"});
  for (const std::size_t cell : {0u, 1u, 2u}) pressCell(Shelf, cell);
  go({"Page/Craft", "Made/Continue"});
  EXPECT_TRUE(isOpen(UIName::ReceiveGift));
  EXPECT_FALSE(shows("Forge Sale"));
  go({"UiReceiveGift//Continue"});
  EXPECT_TRUE(shows("Forge Sale"));
}

TEST_F(EquipmentTest, CraftingAllTakesWholeGroupsUpToBlueAndLeavesWhatIsWorn) {
  for (const auto& [rarity, count] : {std::pair{Common, 8}, {Blue, 2}, {Purple, 2}}) {
    for (int i = 0; i < count; ++i) giveItem(Boilerplate, rarity, Shield);
  }
  // The last item in the list is a common one. Wearing it takes it off the list, which leaves
  // seven commons for crafting.
  items().EQuipItem(Kettlebug, items().ListItemOwn.back()->id);
  go({"UiMain/Upgrade", "Tabs/Weapon", "Ways/Craft"});
  pressTwice("Page/CraftAll");
  go({"Window/Continue"});

  std::vector<std::pair<ERarity, int>> left;
  for (const DataItemRef& item : items().ListItemOwn)
    left.emplace_back(items().GetDbItem(item->type).rarity, item->star);
  using Kind = std::pair<ERarity, int>;
  // Seven commons make two greens and leave one over. The two blues become one blue with a star,
  // two greens are too few for a group, and the purples aren't touched.
  EXPECT_THAT(left, testing::UnorderedElementsAre(Kind{Purple, 0}, Kind{Purple, 0}, Kind{Blue, 1}, Kind{Green, 0},
                                                  Kind{Green, 0}, Kind{Common, 0}));
  EXPECT_EQ(tank().ListItem.size(), 1u);
}

TEST_F(EquipmentTest, TheTabKeepsTheKindThatWasLookedAtLast) {
  for (const EItemPosition slot : {Motor, Gear}) giveItem(Boilerplate, Common, slot);
  go({"UiMain/Upgrade", "Slots/Motor", "UiUpgrade/Home", "UiMain/Upgrade", "Tabs/Upgrade", "Tabs/Weapon"});
  // One visible cell means that the shelf still shows motors alone, after a visit home and a
  // change of tabs; the gear stays hidden.
  EXPECT_EQ(std::ranges::count_if(find(Shelf)->children(), &engine::Object::active), 1);
  go({"Slots/Shield"});
  EXPECT_TRUE(shows("Tabs/Weapon/Dot") && shows("Kinds/All/Dot"));  // both can be upgraded, and neither lies here
}

TEST_F(EquipmentTest, AThousandItemsNeedOnlyTheCellsInView) {
  shortcuts::collectItems(1000);
  const auto cellsOf = [this](const char* screen) {
    // Hidden cells are counted as well, so cells that were made and then switched off can't slip
    // through.
    return find(screen)->allBelow<ItemUi>(engine::Inactive::Include).size();
  };
  go({"UiMain/Upgrade", "Tabs/Weapon"});
  drag("Shelf/Items", {0, -300});
  go({"Kinds/Sets"});
  EXPECT_LT(cellsOf("UiUpgrade"), 80u);
  go({"Ways/Craft", "Page/CraftAll"});
  EXPECT_LT(cellsOf("UiCraftItem"), 80u);
}

TEST_F(EquipmentTest, WhoDressesATankThatIsNotHisIsToldWhyItStaysAsItIs) {
  giveItem(Boilerplate, Common, Motor);
  go({"UiMain/Next", "UiMain/Upgrade", "Tabs/Weapon"});
  for (const char* const way : {"Ways/Best", "Actions/Equip"}) {
    go({way});
    EXPECT_TRUE(shows("Pepperpot has to be yours first.")) << way;
    run(4);
    // The second way, Actions/Equip, is a button in the window of an item, so the first round ends
    // by opening one.
    if (!shows("UiItemInforUpgrade")) go({"Content/Item"});
  }
}

TEST_F(EquipmentTest, TheTutorialLeadsFromHomeToTheFirstItem) {
  giveItem(Boilerplate, Common, Motor);
  TutorialManager::Instance()->SetStepTutorial(static_cast<int>(ETutorialStep::EquipFirstItem));
  UIManager::Instance()->RefreshUI();
  go({"UiMain/Upgrade"});
  run(1);
  // While the step lasts, other controls are blocked and the driver throws. The path in the next
  // line is the one that the tutorial leaves open.
  EXPECT_THROW(press("Tabs/Skin"), CantDo);
  go({"Tabs/Weapon", "Content/Item", "Actions/Equip"});
  EXPECT_EQ(tank().ListItem.size(), 1u);
  EXPECT_FALSE(TutorialManager::Instance()->IsTut(ETutorialStep::EquipFirstItem));
}

TEST_F(EquipmentTest, WinsDropItemsFromTheSixthLevelOnAndReplaysHalfAsOften) {
  // With 4000 draws a share of 0.3 strays by about 0.007 as a rule, so the tolerance of 0.03 is
  // some four times that and a chance failure is very rare.
  constexpr int Wins = 4000;
  const struct {
    int level;
    bool isPlayAgain;
    double share;
  } cases[] = {{5, false, 0}, {6, false, 0.3}, {6, true, 0.15}};
  for (const auto& [level, isPlayAgain, share] : cases) {
    double drops = 0;
    for (int i = 0; i < Wins; ++i) drops += WinItem::Draw(level, ELevelDiff::Easy, isPlayAgain).has_value();
    EXPECT_NEAR(drops / Wins, share, 0.03) << level;
  }
}

TEST_F(EquipmentTest, TheAdAfterAWinAddsABetterItemForTheSameSlot) {
  GameController::Instance()->StartGame(10, ELevelDiff::Easy);
  run(1);
  // The extra offer isn't there each time, so the win screen is closed and shown again until it
  // appears. HideAbove clears what has opened on top of it.
  while (!shows("Offer/Extra")) {
    UIManager::Instance()->HideUiActive(UIName::WinCampain);
    UIManager::Instance()->ShowUI(UIName::WinCampain);
    UIManager::Instance()->HideAbove(UIName::WinCampain);
    run(0.5f);
  }
  // Counted after the loop, so that the two new items are the ones that came with the ad.
  const std::size_t before = items().ListItemOwn.size();
  go({"Offer/WatchAd"});
  run(1);
  killAndRestart();
  ASSERT_EQ(items().ListItemOwn.size(), before + 2);
  const DB_Item &better = items().GetDbItem(items().ListItemOwn.front()->type),
                &free = items().GetDbItem(items().ListItemOwn.back()->type);
  EXPECT_EQ(better.position, free.position);
  EXPECT_GT(better.rarity, free.rarity);
}

}
