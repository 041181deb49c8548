/*
 * Tests the workshop screen for tanks: growing, evolving, unlocking, painting, the stories, and
 * the ranks that stars bring. A test usually gives exact amounts of gold, gems or cards, calls
 * open() for a tank, and presses buttons; then it checks the texts on the screen and the data in
 * the hub. Amounts are chosen one short of a price or just enough, so leftovers show what was
 * taken. restart() before a check proves that the result was saved.
 */
#include "data/ranks/MilitaryManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"
#include "sdk/app/PrefsBase.h"
#include "support/GameTest.h"
#include "support/WatchAds.h"
#include "widgets/tanks/HasUnits.h"

namespace {

constexpr DataTypeResource Gold{RES_type::Gold, 0}, Gem{RES_type::Gem, 0}, AnyCard{RES_type::Evolution, 0};
constexpr DataTypeResource Kettlebug{RES_type::Char_Player, 0}, KettlebugCard{RES_type::Evolution_Player, 0};
constexpr DataTypeResource Hobnail{RES_type::Char_Player, 3}, HobnailCard{RES_type::Evolution_Player, 3};

class GarageTest : public GameTest {
 protected:
  // Shows the workshop and turns it to the tank with this index; the 0.6 seconds let the screen
  // settle before buttons are pressed.
  void open(int tank = 0) {
    UIManager::Instance()->ShowUI<HasUnits>(UIName::Upgrade)->GotoUnit(tank);
    run(0.6f);
  }
};

TEST_F(GarageTest, ATankGrowsAsFarAsTheGoldGoes) {
  // The first three steps cost 400, 600 and 800. The remaining 999 is too little for the fourth,
  // and it must still be there after the refusal and the restart.
  give(Gold, 400 + 600 + 800 + 999);
  open();
  const std::string health = text("Health/Number");
  for (int i = 0; i < 3; ++i) go({"Grow/Upgrade"});
  EXPECT_TRUE(shows("Lv.4"));
  EXPECT_NE(text("Health/Number"), health);
  press("Grow/Upgrade");
  run(0.2f);
  EXPECT_TRUE(shows("You haven't got enough."));

  restart();
  EXPECT_EQ(hub().GetOwned(Kettlebug)->level, 4);
  EXPECT_EQ(hub().GetRes(Gold), 999);
}

TEST_F(GarageTest, AnEvolutionTakesOwnCardsFirst) {
  // Level 10 is where growing stops until the tank evolves, so Evolve stands in the place of
  // Upgrade.
  shortcuts::growTank(10);
  give(Gold, 2'200);
  give(KettlebugCard, 7);
  // Cards for any tank fill up what the tank's own cards lack: 7 + 12 = 19, one short of 20.
  give(AnyCard, 12);
  open();
  EXPECT_FALSE(shows("Grow/Upgrade"));
  go({"Grow/Evolve"});
  EXPECT_TRUE(shows("19/20"));
  press("Window/Evolve");
  run(0.2f);
  EXPECT_TRUE(shows("You haven't got enough."));
  EXPECT_EQ(hub().GetOwned(Kettlebug)->level, 10);
  ASSERT_TRUE(UIManager::Instance()->GetUiActive(UIName::GachaTab));  // where there are cards

  // Now there are 7 + 16 = 23 cards, but 2,199 gold, so the refusal comes from the gold and leads
  // to the shop instead of the chests.
  give(AnyCard, 4);
  give(Gold, -1);
  UIManager::Instance()->HideAllUiActive();
  open();
  go({"Grow/Evolve", "Window/Evolve"});
  ASSERT_TRUE(UIManager::Instance()->GetUiActive(UIName::Shop));  // where there is gold

  UIManager::Instance()->HideAllUiActive();
  give(Gold, 1);
  open();
  go({"Grow/Evolve"});
  press("Window/Evolve");
  run(0.5f);
  EXPECT_FALSE(shows("A NEW SKILL!"));  // the tank cheers first, undisturbed
  // Nothing else can be pressed during the cheer, so the tank can't be changed halfway through its
  // evolution.
  EXPECT_THROW(press("Grow/Upgrade"), CantDo);
  run(2.5f);
  EXPECT_TRUE(shows("A NEW SKILL!"));
  EXPECT_TRUE(shows("A teaspoon flies off"));
  go({"Window/Continue"});
  EXPECT_TRUE(shows("Grow/Upgrade"));

  restart();
  EXPECT_EQ(hub().GetOwned(Kettlebug)->level, 11);
  EXPECT_EQ(hub().GetOwned(Kettlebug)->levelEvolution, 2);
  // All 7 own cards are gone and 13 of the 16 others, which leaves 3.
  EXPECT_EQ(hub().GetRes(KettlebugCard), 0);
  EXPECT_EQ(hub().GetRes(AnyCard), 3);
  EXPECT_EQ(hub().GetRes(Gold), 0);
}

TEST_F(GarageTest, ARedDotMarksWhatCanBePaid) {
  shortcuts::growTank(8);
  give(AnyCard, 20);
  // This pays for the step from level 8 and leaves nothing for the next one, so the dot has to go
  // out after it.
  give(Gold, 1'800);
  open();
  EXPECT_TRUE(shows("Grow/Upgrade/Dot"));
  go({"Grow/Upgrade"});
  EXPECT_FALSE(shows("Grow/Upgrade/Dot"));
  give(Gold, 10'000);
  // The step to level 10 leaves enough gold, and the 20 cards are there, so the dot moves on to
  // Evolve.
  go({"Grow/Upgrade"});
  EXPECT_TRUE(shows("Grow/Evolve/Dot"));
  open(1);  // where the workshop may have been left
  EXPECT_TRUE(shows("Stage/Back/Dot"));
}

TEST_F(GarageTest, TheRoadEndsAtTheTopLevel) {
  // Two steps are left from here. The first takes the plus sign off the health number, and after
  // the second Merge appears in place of Upgrade.
  shortcuts::growTank(108);
  give(Gold, 10'000'000);
  open();
  EXPECT_TRUE(shows("Max level"));  // no star comes any more, and no card is asked for
  EXPECT_FALSE(shows("CardCount"));
  EXPECT_NE(text("Health/Number").find('+'), std::string::npos);
  go({"Grow/Upgrade"});
  EXPECT_EQ(text("Health/Number").find('+'), std::string::npos);
  go({"Grow/Upgrade"});
  EXPECT_TRUE(shows("Grow/Merge"));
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
    EXPECT_TRUE(shows(way)) << way;
    EXPECT_FALSE(shows("Stage/Select"));
    EXPECT_FALSE(shows("Grow"));
  }
}

TEST_F(GarageTest, CardsUnlockATankThatCanThenBeChosen) {
  // The tank costs 10 cards. Nine send the player to the shop; with three more he has 12, and 2
  // are left after the unlocking.
  give(HobnailCard, 9);
  open(3);
  go({"Unlock/Cards"});
  EXPECT_TRUE(shows("UiShop"));  // too few cards lead to the chests
  go({"Tabs/Home"});
  give(HobnailCard, 3);
  open(3);
  go({"Unlock/Cards"});
  EXPECT_TRUE(shows("A NEW TANK!"));
  go({"New/Continue"});
  EXPECT_EQ(hub().GetRes(HobnailCard), 2);
  // Unlocking a tank doesn't choose it: the old one stays current until Select is pressed.
  EXPECT_EQ(hub().GetCurrentDataUnit()->type, Kettlebug);
  go({"Stage/Select"});
  EXPECT_TRUE(shows("SELECTED"));
  restart();
  EXPECT_EQ(hub().GetCurrentDataUnit()->type, Hobnail);
}

TEST_F(GarageTest, ReturnUpgradesTheTank) {
  give({RES_type::Gold, 0}, 5000);
  open();
  pressKey("Return");
  run(1);
  EXPECT_EQ(hub().GetCurrentDataUnit()->level, 2);
}

TEST_F(GarageTest, RewardedAdsAreCountedUntilTheTankIsThere) {
  auto& tank = CharacterManager::Instance()->dbCharacter->dataPlayer.at(3);
  // The price is changed in the shared database before open(), so that the screen offers this tank
  // for two ads.
  tank.price = DataResource::Init(RES_type::AdsUnlockUnit, 2, 2);
  engine::LocalAds& service = watchAds();
  // Without a ready ad the press must not count, which is why the first ad after it shows 1/2 and
  // not 2/2.
  service.hasRewarded = false;
  open(3);
  press("WatchAds");
  run(0.2f);
  EXPECT_TRUE(shows("No ad is ready yet."));
  service.hasRewarded = true;
  go({"WatchAds"});
  EXPECT_EQ(text("WatchAds/Price"), "1/2");
  go({"WatchAds"});
  EXPECT_TRUE(hub().IsOwned(Hobnail));
}

TEST_F(GarageTest, PaintIsTriedOnAndBought) {
  open();
  go({"Tabs/Skin", "Mint"});
  press("SkinPage/Buy");
  run(0.2f);
  EXPECT_TRUE(shows("You haven't got enough."));
  give(Gem, 350);
  go({"Mint", "SkinPage/Buy"});
  EXPECT_TRUE(shows("SELECTED"));
  // The paint costs 300 of the 350 gems and is worn at once.
  EXPECT_EQ(hub().GetRes(Gem), 50);
  go({"Copper", "SkinPage/Wear"});
  EXPECT_EQ(hub().GetOwned(Kettlebug)->skin, 0);
  restart();
  // Going back to paint 0 must not lose the bought one, so paint 1 is still in the list after a
  // restart.
  EXPECT_THAT(hub().GetOwned(Kettlebug)->listSkin, testing::Contains(1));

  // Nobody paints what isn't his.
  give(Gem, 1'000);
  open(3);
  go({"Tabs/Skin", "Sunday Best"});
  press("SkinPage/Buy");
  run(0.2f);
  EXPECT_TRUE(shows("Hobnail has to be yours first."));

  // But he may have won the paint already.
  hub().ReceiveRes(ETypeReceiveGiftt::none, "test", {{{RES_type::SkinCharPlayer_1, 3}, 1}});
  open(3);
  go({"Tabs/Skin", "Sunday Best"});
  EXPECT_FALSE(shows("SkinPage/Buy"));
}

TEST_F(GarageTest, AMergeNamesTheTankThatHoldsItUpInThePlayersLanguage) {
  // The language is stored first and the game restarted, so that it comes up with it. The message
  // must use the tank's translated name too, not just a translated sentence.
  PrefsBase::setString("mem_set_lang", "vi");
  restart();
  open(18);
  go({"Unlock/Merge"});
  press("Window/Merge");
  run(0.2f);
  EXPECT_TRUE(shows("Ấm Ớ phải đạt cấp tối đa."));
}

TEST_F(GarageTest, AStoryIsRewardedOnce) {
  open();
  EXPECT_TRUE(shows("Tabs/Story/Dot"));
  go({"Tabs/Story"});
  EXPECT_TRUE(shows("The lid has left home twice"));
  go({"Claim", "Few/Window/Continue"});
  EXPECT_EQ(hub().GetRes(Gem), 20);
  EXPECT_FALSE(shows("Claim"));
  EXPECT_FALSE(shows("Tabs/Story/Dot"));
  restart();
  // After the restart the claimed story must not light its dot again.
  open();
  EXPECT_FALSE(shows("Tabs/Story/Dot"));
}

TEST_F(GarageTest, TheTutorialPointsAtTheUpgradeWhileThereIsGold) {
  TutorialManager::Instance()->SetStepTutorial(static_cast<int>(ETutorialStep::UpgradeTank));
  give(Gold, 400);
  open();
  // The step holds the player in the workshop. The first growth completes it, and then Home works
  // again.
  EXPECT_THROW(press("Home"), CantDo);
  go({"Grow/Upgrade"});
  EXPECT_TRUE(TutorialManager::Instance()->IsTut(ETutorialStep::WinLevel2));
  go({"Home"});
  EXPECT_FALSE(shows("UiUpgrade"));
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
  run(0.3f);
  EXPECT_TRUE(shows("Total Campaign Stars: 880"));
  EXPECT_TRUE(shows("880 stars"));  // the list has been scrolled to it

  // Entry 1 belongs to CADET. As a percentage the 10 gives 250 * 10 / 100 = 25; as a plain number
  // it gives 10, whatever the base is.
  ranks->_dbMilitary.at(1).buffDame = {EMiliraryRankValue::BuffDame, 10, true};
  EXPECT_EQ(ranks->GetMilitaryValue(250, EMilitaryRank::CADET, EMiliraryRankValue::BuffDame), 25);
  ranks->_dbMilitary.at(1).buffDame.isPercent = false;
  EXPECT_EQ(ranks->GetMilitaryValue(250, EMilitaryRank::CADET, EMiliraryRankValue::BuffDame), 10);
}

}
