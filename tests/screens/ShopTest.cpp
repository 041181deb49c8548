/*
 * Walks through the shop's tabs and checks prices, daily gifts, ads, gacha pulls and chests
 * against the balances in the player's data. The fixture sets ads to be watched to the end, and a
 * test changes that where leaving early matters. Rewards that are drawn by chance are checked by
 * bounds or over many rolls. Tests of daily things move the clock by restarting on another day.
 */
#include "gacha/pulls/Gacha.h"
#include "progression/items/ItemManager.h"
#include "records/saved/DataDraws.h"
#include "screens/shop/PackGoldUi.h"
#include "shop/chests/ShopChest.h"
#include "support/ShoppingTest.h"
#include "support/WatchAds.h"

namespace {

using testing::AllOf;
using testing::Ge;
using testing::Le;

class ShopTest : public ShoppingTest {
 protected:
  ShopTest() { watchAds(); }

  static int gold() { return hub().GetRes(Gold); }
  static int items() { return static_cast<int>(ItemManager::Instance()->ListItemOwn.size()); }

  // Taps as fast as the screen lets a player, and tells how often he had to.
  int tapThroughChest() {
    // The chest is open as long as its screen shows, so the count also covers the last tap, which
    // closes it.
    int taps = 0;
    for (; shows("UiChestOpen"); ++taps) press("UiChestOpen/Tap");
    return taps;
  }

  static constexpr DataTypeResource CommonChest{RES_type::Chest, 0};
};

TEST_F(ShopTest, APlusLeadsToThePacksAndTheTabsLeadHome) {
  go({"Top/Gold/Plus"});
  run(0.5f);
  // A tab is marked as chosen by its picture, so it is compared with one that is known to be
  // chosen.
  EXPECT_EQ(picture("ToPacks"), picture("Tabs/Shop/Chosen"));
  buy("$9.99");
  go({"Tabs/Home"});
  EXPECT_FALSE(shows("UiShop"));
  EXPECT_EQ(hub().GetRes(RES_type::Chest, 3), 2);
}

TEST_F(ShopTest, WhoIsShortOfGemsIsLedToThemWhereverHeLeftTheShop) {
  shortcuts::reachLevel(45);
  // The shop is left at the chests on purpose: when gems run short it must open at the gems and
  // not where it was last.
  go({"Tabs/Shop", "ToChests", "Tabs/Home", "UiMain/Play", "DungeonTab", "Dungeon//More", "UiBuyTicket//Buy"});
  run(1);
  EXPECT_TRUE(shows("Spoonful"));
}

TEST_F(ShopTest, BoughtGoldWaitsInItsWindowUntilItFliesToTheBalance) {
  give({RES_type::Gem, 0}, 450);
  go({"Tabs/Shop", "ToMoney", "Coins/Gold/Buy"});
  run(2);
  // The price is taken at once, but the gold on display stays at 0 until the window is dismissed.
  EXPECT_EQ(text("Top/Gems"), "0");
  EXPECT_EQ(text("Top/Gold"), "0");
  go({"Few/Window/Continue"});
  run(2);
  EXPECT_EQ(text("Top/Gold"), std::to_string(gold()));
}

TEST_F(ShopTest, TheTabsFollowAFingerThatScrolls) {
  go({"Tabs/Shop"});
  run(1);
  EXPECT_EQ(picture("ToPulls"), picture("Tabs/Shop/Chosen"));
  drag("UiShop/Page", {0, 600});
  EXPECT_EQ(picture("ToPacks"), picture("Tabs/Shop/Chosen"));
  EXPECT_NE(picture("ToPulls"), picture("Tabs/Shop/Chosen"));
}

TEST_F(ShopTest, WhatIsBoughtOutGoesToTheEndOfTheShelf) {
  // The purchase is entered directly so that the toolbox is sold out before the shelf is built.
  packs().AddPurchase(PackType::EquipmentPack1, 0, "toolbox");
  packs().ActivePack(PackType::TechnologyPack);
  go({"Tabs/Shop"});
  const std::string shelf = text("Packs/Shelf");
  EXPECT_THAT(shelf, testing::ContainsRegex("Crystal Garden.*Toolbox.*SOLD OUT"));
  EXPECT_THAT(shelf, testing::Not(testing::HasSubstr("Anvil")));  // it comes later in the campaign
}

TEST_F(ShopTest, OnlyTheFirstPurchaseOfGemsIsDoubled) {
  go({"Tabs/Shop", "ToMoney"});
  EXPECT_TRUE(shows("+50000 VIP"));
  buy("Jewels//Price");
  // Twice 26,000 the first time; the second purchase adds it just once and ends at 78,000.
  EXPECT_EQ(gems(), 52'000);
  EXPECT_FALSE(shows("+26000") || shows("+50000 VIP"));
  buy("Jewels//Price");
  EXPECT_EQ(gems(), 78'000);
}

TEST_F(ShopTest, GoldIsFreeOnceADayThenForAdsOrGems) {
  go({"Tabs/Shop", "ToMoney", "Coins//Free", "CONTINUE"});
  EXPECT_EQ(gold(), 500);
  // Without gems the price cannot be pressed. With 100 of them it can, and 20 are left.
  EXPECT_THROW(press("80"), CantDo);
  give(Gems, 100);
  go({"80", "CONTINUE"});
  EXPECT_EQ(gems(), 20);
  EXPECT_THAT(gold(), AllOf(Ge(1600), Le(1800)));

  watchAds(engine::LocalAds::Viewer::Hasty);
  // A viewer who leaves early gets nothing and loses no turn: the counter still reads 3/3 in the
  // next step.
  go({"Watch 3/3"});
  watchAds();
  go({"Watch 3/3", "CONTINUE", "Watch 2/3", "CONTINUE", "Watch 1/3", "CONTINUE"});
  EXPECT_THAT(gold(), AllOf(Ge(4000), Le(5400)));
  restart();
  go({"Tabs/Shop", "ToMoney"});
  EXPECT_FALSE(usable("Watch 0/3") || shows("Coins//Free") || shows("ToMoney/Dot"));

  restartNextDay();
  go({"Tabs/Shop", "ToMoney"});
  EXPECT_TRUE(shows("Watch 3/3") && shows("Coins//Free") && shows("ToMoney/Dot"));
}

TEST_F(ShopTest, GoodsMayBeOfferedForAnAd) {
  DB_PackItem row;
  row.typeGift = Gold;
  // Equal bounds take chance out of the amount, so exactly 7 gold must arrive.
  row.minAmount = row.maxAmount = 7;
  row.isWatchAds = true;
  go({"Tabs/Shop", "ToMoney"});
  find("Goods")->get<PackItemUi>()->Init(row);
  go({"Goods//Watch", "CONTINUE"});
  EXPECT_EQ(gold(), 7);
}

TEST_F(ShopTest, AClockThatIsSetBackAndForthBringsTheGiftsOfADayOnce) {
  // The ten days ahead are lived through first. The jumps below then go back and return, never
  // past that day, so none of them may bring a gift.
  restartNextDay(10);
  go({"Tabs/Shop", "ToMoney", "Coins//Free", "CONTINUE"});
  const int chests = hub().GetRes(CommonChest), days = hub().TotalLogin();
  for (const int jump : {-3, 3, -20, 20, -400, 400}) {
    restartNextDay(jump);
    EXPECT_FALSE(hub().HasNotiShopGoldGem()) << jump;
    EXPECT_EQ(hub().GetRes(CommonChest), chests) << jump;
    EXPECT_EQ(hub().TotalLogin(), days) << jump;
  }
}

TEST_F(ShopTest, EachDateAndEachWeekBeginsOnceThoughTheClockWasFarAhead) {
  // The game begins on a Tuesday.
  const struct {
    // Added up from day 0, the starts fall on days 1, 701, 1, 2, 6, 2, 3, 6, 5, 7, 37, 13 and 14.
    // Going back never begins a day, and a far date seen once does not block the days after the
    // return.
    int jump;
    bool isNewDay, isNewWeek;
  } starts[]{{1, true, false},   {700, true, true},   {-700, false, false}, {1, true, false},   {4, true, true},
             {-4, false, false}, {1, true, false},    {3, false, false},    {-1, false, false}, {2, true, false},
             {30, true, true},   {-24, false, false}, {1, true, true}};  // put right on a Monday
  for (int start = 0; const auto& [jump, isNewDay, isNewWeek] : starts) {
    const int days = hub().TotalLogin();
    // The count is set to 1 and saved before each start, so finding 0 afterwards can only mean
    // that a new week has reset it.
    Gacha::Record().weeklyGachaTankCount = 1;
    Gacha::Save();
    restartNextDay(jump);
    EXPECT_EQ(hub().TotalLogin() > days, isNewDay) << start;
    EXPECT_EQ(Gacha::Record().weeklyGachaTankCount == 0, isNewWeek) << start;
    ++start;
  }
}

TEST_F(ShopTest, EachEquipmentGachaOpensWithItsLevelAndPullsItsOwnKind) {
  shortcuts::reachLevel(4);
  go({"Tabs/Shop", "Ordinary/Locked"});
  // Reaching level 4 means that 3 is won, so this gacha is still closed; it opens further down
  // when the player reaches 5.
  EXPECT_TRUE(shows("Win level 4 first."));
  go({"Blue/Buttons/Free", "SmallCard/Item", "UiResInfo//Close"});
  EXPECT_TRUE(shows("Top/BlueTickets"));
  go({"UiGachaShort//Close"});
  EXPECT_EQ(items(), 1);
  EXPECT_FALSE(shows("Blue/Buttons/Free"));

  shortcuts::reachLevel(5);
  give(Gems, 1080);
  go({"Ordinary/Buttons/GemsX10", "UiGachaShort//Close", "Ordinary/Milestone/Reward", "CONTINUE"});
  EXPECT_EQ(items(), 11);
  // The ten pulls use up all 1080 gems, so what is left is the milestone's reward alone.
  EXPECT_EQ(gems(), 100);  // the reward for ten pulls in a week
  EXPECT_TRUE(shows("1/10") && shows("10/30"));
}

TEST_F(ShopTest, AChestOpensFromStockThenForAdsThenForGems) {
  go({"Tabs/Shop", "ToChests", "Common//Open"});
  EXPECT_EQ(items(), 4);  // the first holds all that it can
  EXPECT_EQ(hub().GetRes(RES_type::Evolution), 2);
  // Six cards at two taps each make 12, and the summary takes the last two.
  EXPECT_EQ(tapThroughChest(), 14);  // six cards are drawn and hurried; then the summary is, and closes

  for (const char* left : {"2/2", "1/2"}) {
    go({left});
    tapThroughChest();
  }
  EXPECT_FALSE(usable("Common//Pay"));
  give(Gems, 300);
  go({"Common//Pay", "Answers/No"});
  EXPECT_EQ(gems(), 300);
  // After Again and Yes the next payment goes through without a question. Two chests use up the
  // 300 gems, 150 each.
  go({"Common//Pay", "Again", "Answers/Yes"});
  tapThroughChest();
  go({"Common//Pay"});
  EXPECT_EQ(gems(), 0);

  const int owned = items();
  // The last chest is paid for but not tapped through, so its contents must already be saved when
  // the game is killed.
  killAndRestart();
  EXPECT_EQ(items(), owned);
  // The first chest gave four items, and the four after it, two for ads and two for gems, give at
  // least two each.
  EXPECT_GE(owned, 4 + 4 * 2);
  EXPECT_EQ(hub().GetRes(CommonChest), 0);
}

TEST_F(ShopTest, ThePreviewShowsTheOddsAndHelpsNoBeginner) {
  go({"Tabs/Shop", "ToChests", "Common//Preview"});
  EXPECT_TRUE(shows("300-600") && shows("30%") && shows("5%"));
  for (const char* way : {"UiChestPreview//Open", "UiChestPreview//Watch", "UiChestPreview//Watch"}) {
    go({way});
    tapThroughChest();
  }
  EXPECT_FALSE(usable("UiChestPreview//Watch") || shows("UiChestPreview//Pay"));
  EXPECT_TRUE(shows("Top/Gems") && shows("Common//Pay"));
  // Chests opened from the preview do not advance this count, although three were opened.
  EXPECT_EQ(hub().GetIntValue(EKeyInt::count_chest_common_open), 0);
}

TEST_F(ShopTest, AChestHoldsItsRareRewardAsOftenAsItSays) {
  const ShopChest special({RES_type::Chest, ShopChest::Special});
  int lucky = 0;
  // A roll longer than the fixed rewards contains the rare one as well.
  for (int i = 0; i < 2000; ++i) lucky += special.Roll().size() > special.chestInfor.actualReward.size();
  // A quarter of 2000 rolls is 500. The spread of such a count is about 19, so the allowance of 60
  // is roughly three times that.
  EXPECT_NEAR(lucky, 500, 60);
}

TEST_F(ShopTest, AChestWithNothingInItJustCloses) {
  // Both lists are emptied, the fixed and the rare, so the roll yields nothing and no opening
  // screen may remain to be tapped.
  hub().dbChest->commonChestItemShopInfor.actualReward.clear();
  hub().dbChest->commonChestItemShopInfor.actualRareReward.clear();
  go({"Tabs/Shop", "ToChests", "Common//Open"});
  EXPECT_FALSE(shows("UiChestOpen"));
  EXPECT_TRUE(shows("Top/Gems"));
}

}
