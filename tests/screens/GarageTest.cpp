#include <gmock/gmock.h>

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/ranks/MilitaryManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "driver/Driver.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"
#include "sdk/app/PrefsBase.h"
#include "support/WatchAds.h"
#include "support/WatchLog.h"
#include "widgets/tanks/HasUnits.h"

namespace {

constexpr DataTypeResource Gold{RES_type::Gold, 0}, Gem{RES_type::Gem, 0}, AnyCard{RES_type::Evolution, 0};
constexpr DataTypeResource Kettlebug{RES_type::Char_Player, 0}, KettlebugCard{RES_type::Evolution_Player, 0};
constexpr DataTypeResource Hobnail{RES_type::Char_Player, 3}, HobnailCard{RES_type::Evolution_Player, 3};

class GarageTest : public testing::Test {
 protected:
  GarageTest() { start(); }

  // Starts the game, or starts it again with the same files, at a step of the tutorial.
  void start(ETutorialStep step = ETutorialStep::WinLevel2) {
    driver.reset();
    driver = std::make_unique<Driver>(Driver::Options{.scene = 1, .data = folder.path()});
    driver->frame();
    TutorialManager::Instance()->SetStepTutorial(static_cast<int>(step));
  }
  void open(int tank = 0) {
    UIManager::Instance()->ShowUI<HasUnits>(UIName::Upgrade)->GotoUnit(tank);
    driver->run(0.6f);
  }
  void press(const char* name) {
    driver->press(name);
    driver->run(1.2f);
  }
  static DataManager& hub() { return *DataManager::Instance(); }
  static void give(const DataTypeResource& type, int amount) { hub().AddRes(type, amount, "test"); }
  static void raise(int level) {
    const DataUnit& tank = *hub().GetOwned(Kettlebug);
    while (tank.level < level)
      ConfigStats::CheckEvolution(tank) ? hub().EvolutionUnit(Kettlebug) : hub().UpgradeUnit(Kettlebug);
  }

  const TemporaryFolder folder;
  std::unique_ptr<Driver> driver;
};

TEST_F(GarageTest, ATankGrowsAsFarAsTheGoldGoes) {
  give(Gold, 400 + 600 + 800 + 999);
  open();
  const std::string health = driver->text("Health/Number");
  for (int i = 0; i < 3; ++i) press("Grow/Upgrade");
  EXPECT_TRUE(driver->shows("Lv.4"));
  EXPECT_NE(driver->text("Health/Number"), health);
  driver->press("Grow/Upgrade");
  driver->run(0.2f);
  EXPECT_TRUE(driver->shows("You haven't got enough for that."));

  start();
  EXPECT_EQ(hub().GetOwned(Kettlebug)->level, 4);
  EXPECT_EQ(hub().GetRes(Gold), 999);
}

TEST_F(GarageTest, AnEvolutionTakesOwnCardsFirst) {
  raise(10);
  give(Gold, 2'200);
  give(KettlebugCard, 7);
  give(AnyCard, 12);
  open();
  EXPECT_FALSE(driver->shows("Grow/Upgrade"));
  press("Grow/Evolve");
  EXPECT_TRUE(driver->shows("19/20"));
  driver->press("Window/Evolve");
  driver->run(0.2f);
  EXPECT_TRUE(driver->shows("You haven't got enough for that."));
  EXPECT_EQ(hub().GetOwned(Kettlebug)->level, 10);
  ASSERT_TRUE(UIManager::Instance()->GetUiActive(UIName::GachaTab));  // where there are cards

  give(AnyCard, 4);
  give(Gold, -1);
  UIManager::Instance()->HideAllUiActive();
  open();
  press("Grow/Evolve");
  press("Window/Evolve");
  ASSERT_TRUE(UIManager::Instance()->GetUiActive(UIName::Shop));  // where there is gold

  UIManager::Instance()->HideAllUiActive();
  give(Gold, 1);
  open();
  press("Grow/Evolve");
  driver->press("Window/Evolve");
  driver->run(0.5f);
  EXPECT_FALSE(driver->shows("A NEW SKILL!"));  // the tank cheers first, undisturbed
  EXPECT_THROW(driver->press("Grow/Upgrade"), CantDo);
  driver->run(2.5f);
  EXPECT_TRUE(driver->shows("A NEW SKILL!"));
  EXPECT_TRUE(driver->shows("A teaspoon flies off"));
  press("Window/Continue");
  EXPECT_TRUE(driver->shows("Grow/Upgrade"));

  start();
  EXPECT_EQ(hub().GetOwned(Kettlebug)->level, 11);
  EXPECT_EQ(hub().GetOwned(Kettlebug)->levelEvolution, 2);
  EXPECT_EQ(hub().GetRes(KettlebugCard), 0);
  EXPECT_EQ(hub().GetRes(AnyCard), 3);
  EXPECT_EQ(hub().GetRes(Gold), 0);
}

TEST_F(GarageTest, ARedDotMarksWhatCanBePaid) {
  raise(8);
  give(AnyCard, 20);
  give(Gold, 1'800);
  open();
  EXPECT_TRUE(driver->shows("Grow/Upgrade/Dot"));
  press("Grow/Upgrade");
  EXPECT_FALSE(driver->shows("Grow/Upgrade/Dot"));
  give(Gold, 10'000);
  press("Grow/Upgrade");
  EXPECT_TRUE(driver->shows("Grow/Evolve/Dot"));
  open(1);  // where the workshop may have been left
  EXPECT_TRUE(driver->shows("Stage/Back/Dot"));
}

TEST_F(GarageTest, TheRoadEndsAtTheTopLevel) {
  raise(109);
  give(Gold, 10'000'000);
  open();
  EXPECT_TRUE(driver->shows("Max level"));  // no star comes any more, and no card is asked for
  EXPECT_FALSE(driver->shows("CardCount"));
  EXPECT_NE(driver->text("Health/Number").find('+'), std::string::npos);
  press("Grow/Upgrade");
  EXPECT_EQ(driver->text("Health/Number").find('+'), std::string::npos);
  EXPECT_TRUE(driver->shows("Grow/Merge"));
}

TEST_F(GarageTest, LockedTanksSayHowTheyAreWon) {
  const struct {
    int tank;
    const char* way;
  } cases[] = {{1, "Win level 6 first."},
               {2, "0/3"},
               {3, "0/10"},
               {14, "Comes with the Starter Pack"},
               {15, "The gift of your seventh day"},
               {17, "Sold in the tournament shop"},
               {18, "Unlock/Merge"},
               {23, "Won in an event"}};
  for (const auto& [tank, way] : cases) {
    open(tank);
    EXPECT_TRUE(driver->shows(way)) << way;
    EXPECT_FALSE(driver->shows("Stage/Select"));
    EXPECT_FALSE(driver->shows("Grow"));
  }
}

TEST_F(GarageTest, CardsUnlockATankThatCanThenBeChosen) {
  give(HobnailCard, 9);
  open(3);
  press("Unlock/Cards");
  EXPECT_TRUE(driver->shows("UiShop"));  // too few cards lead to the chests
  press("Tabs/Home");
  give(HobnailCard, 3);
  open(3);
  press("Unlock/Cards");
  EXPECT_TRUE(driver->shows("A NEW TANK!"));
  press("New/Continue");
  EXPECT_EQ(hub().GetRes(HobnailCard), 2);
  EXPECT_EQ(hub().GetCurrentDataUnit()->type, Kettlebug);
  press("Stage/Select");
  EXPECT_TRUE(driver->shows("SELECTED"));
  start();
  EXPECT_EQ(hub().GetCurrentDataUnit()->type, Hobnail);
}

TEST_F(GarageTest, ReturnUpgradesTheTank) {
  give({RES_type::Gold, 0}, 5000);
  open();
  driver->pressKey("Return");
  driver->run(1);
  EXPECT_EQ(hub().GetCurrentDataUnit()->level, 2);
}

TEST_F(GarageTest, RewardedAdsAreCountedUntilTheTankIsThere) {
  auto& tank = CharacterManager::Instance()->dbCharacter->dataPlayer.at(3);
  tank.price = DataResource::Init(RES_type::AdsUnlockUnit, 2, 2);
  engine::LocalAds& service = watchAds();
  service.hasRewarded = false;
  open(3);
  driver->press("WatchAds");
  driver->run(0.2f);
  EXPECT_TRUE(driver->shows("No ad is ready."));
  service.hasRewarded = true;
  press("WatchAds");
  EXPECT_EQ(driver->text("WatchAds/Price"), "1/2");
  press("WatchAds");
  EXPECT_TRUE(hub().IsOwned(Hobnail));
}

TEST_F(GarageTest, PaintIsTriedOnAndBought) {
  open();
  press("Tabs/Skin");
  press("Mint");
  driver->press("SkinPage/Buy");
  driver->run(0.2f);
  EXPECT_TRUE(driver->shows("You haven't got enough for that."));
  give(Gem, 350);
  press("SkinPage/Buy");
  EXPECT_TRUE(driver->shows("SELECTED"));
  EXPECT_EQ(hub().GetRes(Gem), 50);
  press("Copper");
  press("SkinPage/Wear");
  EXPECT_EQ(hub().GetOwned(Kettlebug)->skin, 0);
  start();
  EXPECT_THAT(hub().GetOwned(Kettlebug)->listSkin, testing::Contains(1));

  // Nobody paints what isn't his.
  give(Gem, 1'000);
  open(3);
  press("Tabs/Skin");
  press("Sunday Best");
  driver->press("SkinPage/Buy");
  driver->run(0.2f);
  EXPECT_TRUE(driver->shows("Hobnail has to be yours first."));

  // But he may have won the paint already.
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {{{RES_type::SkinCharPlayer_1, 3}, 1}});
  open(3);
  press("Tabs/Skin");
  press("Sunday Best");
  EXPECT_FALSE(driver->shows("SkinPage/Buy"));
}

TEST_F(GarageTest, AMergeNamesTheTankThatHoldsItUpInThePlayersLanguage) {
  PrefsBase::setString("mem_set_lang", "vi");
  start();
  open(18);
  press("Unlock/Merge");
  driver->press("Window/Merge");
  driver->run(0.2f);
  EXPECT_TRUE(driver->shows("Ấm Ớ phải đạt cấp tối đa trước."));
}

TEST_F(GarageTest, AStoryIsRewardedOnce) {
  open();
  EXPECT_TRUE(driver->shows("Tabs/Story/Dot"));
  press("Tabs/Story");
  EXPECT_TRUE(driver->shows("The lid has left home twice"));
  press("Claim");
  press("Few/Window/Continue");
  EXPECT_EQ(hub().GetRes(Gem), 20);
  EXPECT_FALSE(driver->shows("Claim"));
  EXPECT_FALSE(driver->shows("Tabs/Story/Dot"));
  start();
  open();
  EXPECT_FALSE(driver->shows("Tabs/Story/Dot"));
}

TEST_F(GarageTest, TheTutorialPointsAtTheUpgradeWhileThereIsGold) {
  start(ETutorialStep::UpgradeTank);
  give(Gold, 400);
  open();
  EXPECT_THROW(driver->press("Home"), CantDo);
  press("Grow/Upgrade");
  EXPECT_TRUE(TutorialManager::Instance()->IsTut(ETutorialStep::WinLevel2));
  press("Home");
  EXPECT_FALSE(driver->shows("UiUpgrade"));
}

TEST_F(GarageTest, StarsMakeARank) {
  const auto ranks = MilitaryManager::Instance();
  const struct {
    int stars;
    EMilitaryRank rank;
  } cases[] = {
      {0, EMilitaryRank::NEWBIE}, {2, EMilitaryRank::NEWBIE}, {3, EMilitaryRank::CADET}, {880, EMilitaryRank::MARSHAL}};
  for (const auto& [stars, rank] : cases) {
    hub().DbCampain->TotalStars = stars;
    EXPECT_EQ(ranks->GetCurRank(), rank) << stars;
  }
  UIManager::Instance()->ShowUI(UIName::MilitaryRank);
  driver->run(0.3f);
  EXPECT_TRUE(driver->shows("Total Campaign Stars: 880"));
  EXPECT_TRUE(driver->shows("880 stars"));  // the list has been scrolled to it

  ranks->_dbMilitary.at(1).buffDame = {EMiliraryRankValue::BuffDame, 10, true};
  EXPECT_EQ(ranks->GetMilitaryValue(250, EMilitaryRank::CADET, EMiliraryRankValue::BuffDame), 25);
  ranks->_dbMilitary.at(1).buffDame.isPercent = false;
  EXPECT_EQ(ranks->GetMilitaryValue(250, EMilitaryRank::CADET, EMiliraryRankValue::BuffDame), 10);
}

}
