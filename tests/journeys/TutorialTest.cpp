/*
 * Plays the tutorial as someone who obeys the pointing hand, and checks that it reaches its end
 * with everything taught. followTheHand() is the motor: it presses, holds, fights or waits until a
 * given condition is true, and followToTheEnd() repeats that for one step after another. The tests
 * disturb this with kills, detours, drags or progress made beforehand, then go on following, and
 * several close with expectAllTaught().
 */
#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "driver/BattlePlayer.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Touches.h"
#include "progression/items/ItemManager.h"
#include "progression/TutorialManager.h"
#include "support/ShoppingTest.h"

namespace {

// Somebody who presses only what the hand points at, and fights when there is a fight.
class TutorialTest : public ShoppingTest {
 protected:
  TutorialTest() : ShoppingTest([] {}, {.scene = 0, .preferences = {{"cf_show_langage", 0}}}) {}

  static int step() { return TutorialManager::Instance()->StepTutorial(); }

  // The 0.3 seconds after the release let the screen answer before the next look. The count tells
  // InterruptedTutorialTest when to kill the game.
  void touch(engine::Vec2 pixel, float seconds = 0.05f) {
    engine::Touches::press(0, pixel);
    run(seconds);
    engine::Touches::release(0);
    run(0.3f);
    ++touches;
  }

  void followTheHand(const std::function<bool()>& isThere) {
    constexpr std::int64_t Patience = 240'000;  // milliseconds
    // The condition is asked before each action, so nothing is pressed if it already holds. It may
    // act itself, as those with tryPress() do.
    for (const std::int64_t start = now(); !isThere(); frame()) {
      if (now() - start > Patience) {
        throw CantDo(engine::format("step {0} is stuck at {1}", step(), testing::PrintToString(texts())));
      }
      // The order matters: in a battle the fighter plays even if a hand is shown, except in the
      // opening, which obeys the hand.
      if (shows("UIIntroTutorial") && shows("Hand")) {
        touch(find("Hand")->position(), 1);  // the opening's controls are held
      } else if (GameManager::Instance()->gameState == GameState::PLAYING && !shows("UIIntroTutorial")) {
        fighter.play();
      } else if (shows("Hand")) {
        touch(find("Hand")->position());
      } else {
        run(0.1f);
      }
    }
  }

  void followToTheEnd(const std::function<void()>& afterStep = [] {}) {
    while (step() <= static_cast<int>(ETutorialStep::StarterOffer)) {
      // The step is noted before the loop begins, so any change ends it, even one that skips a
      // step.
      followTheHand([due = step()] { return step() != due; });
      afterStep();
    }
  }

  // Two levels, the chest and the free pull give an item each, and he wears one of them. He finds more in the shop.
  void expectAllTaught(std::size_t itemsLeft = 3) {
    const DataUnit& tank = *hub().GetCurrentDataUnit();
    EXPECT_EQ(tank.levelEvolution, 2);
    EXPECT_EQ(hub().GetRes(RES_type::Evolution_Player, 0), 20);
    EXPECT_EQ(hub().GetRes(RES_type::Chest, 2), 0);
    EXPECT_EQ(tank.ListItem.size(), 1u);
    // Four items less the worn one leave 3. Whoever skips the two levels lacks their items and
    // expects 1. What the shop adds is why more is allowed.
    EXPECT_GE(ItemManager::Instance()->ListItemOwn.size(), itemsLeft);
    EXPECT_TRUE(packs().IsActive(PackType::StarterPack));
  }

  BattlePlayer fighter;
  int touches = 0;
};

TEST_F(TutorialTest, TheHandLeadsFromTheFirstBattleToTheStarterOffer) {
  followTheHand([this] { return shows("UIIntroTutorial"); });
  followToTheEnd();
  followTheHand([this] { return showsOffer(); });
  expectAllTaught();
  EXPECT_EQ(hub().DbCampain->Level, 4);

  run(1);
  go({"PackPopups//Close"});
  run(3);
  EXPECT_FALSE(shows("Hand"));
  restartNextDay();
  go({"UiGift7Day//Close"});
  EXPECT_NE(text("PackPopups//Title"), "Starter Pack");
  go({"PackPopups//Close"});  // the tank of the month's event pass
  run(3);
  EXPECT_FALSE(showsOffer() || shows("Hand"));
}

TEST_F(TutorialTest, ItGoesOnWhenTheGameIsKilledAfterEveryStep) {
  // Each kill follows at once on the change of step, so the new step must already be stored by
  // then.
  followToTheEnd([this] { killAndRestart(); });
  expectAllTaught();
}

TEST_F(TutorialTest, ThePrizeOfAWinThatWasCutShortIsSeenBeforeTheHandLeadsOn) {
  followTheHand([this] { return shows("UiWinCampain"); });
  killAndRestart();
  run(1);
  EXPECT_TRUE(shows("UiReceiveGift"));
  // The hand itself must lead through the prize's window: when the workshop opens, that window is
  // gone.
  followTheHand([this] { return shows("UiUpgrade"); });
  EXPECT_FALSE(shows("UiReceiveGift"));
}

TEST_F(TutorialTest, TheHandHidesNoPrizeAndNoOtherButton) {
  followTheHand([this] { return shows("UiWinCampain") && shows("Hand"); });
  const auto area = [this](std::string_view path) { return find(path)->get<engine::Frame>()->worldRect(); };
  // World y grows upwards, so the top of the finger has to lie below the lower edge of the
  // rewards.
  EXPECT_LT(area("Hand/Finger").max.y, area("UiWinCampain//Rewards").min.y);

  // A button counts as hidden when the finger covers its centre, not when it merely touches it.
  const auto hides = [&](std::string_view button) { return area("Hand/Finger").contains(area(button).center()); };
  followTheHand([this] { return shows("UiMain") && shows("Guide/Hand"); });
  EXPECT_FALSE(hides("UiMain//Tournament/Locked"));
  followTheHand(
      [this] { return step() == static_cast<int>(ETutorialStep::FirstTankDraw) && shows("UiMain") && shows("Hand"); });
  EXPECT_FALSE(hides("UiMain/EventPass/Name"));  // above the tab that leads to the shop
  EXPECT_GT(area("Hand/Finger").center().y, 0);  // nor does the screen's edge cut it off
  followTheHand([this] { return shows("Common/Buttons/Open") && shows("Guide/Hand"); });
  const engine::Rect freeChest = area("Common/Buttons/Open");
  EXPECT_FALSE(area("Hand/Finger").contains({freeChest.center().x, freeChest.min.y}));
  followTheHand([this] { return shows("Grow/Evolve") && shows("UiTutorial/Hand"); });
  EXPECT_FALSE(hides("NextStar/Cards/Text"));
}

// The parameter is the number of touches into each step after which the game is killed.
class InterruptedTutorialTest : public TutorialTest, public testing::WithParamInterface<int> {};

TEST_P(InterruptedTutorialTest, ItGoesOnWhenTheGameIsKilledInTheMiddleOfEveryStep) {
  while (step() <= static_cast<int>(ETutorialStep::StarterOffer)) {
    const int due = step();
    // With the parameter 2 and 10 touches so far, the game is killed at the 12th. A step done in
    // fewer touches changes first and is not interrupted.
    followTheHand([&, last = touches + GetParam()] { return touches == last || step() != due; });
    if (step() == due) killAndRestart();
    followTheHand([&] { return step() != due; });
  }
  expectAllTaught();
}
INSTANTIATE_TEST_SUITE_P(, InterruptedTutorialTest, testing::Values(1, 2, 4));

TEST_F(TutorialTest, APlusThatLeadsToAnotherSectionOfTheShopLosesNeitherTheHandNorTheWin) {
  followTheHand([] { return step() == static_cast<int>(ETutorialStep::WinLevel2); });
  go({"Top/Gems/Plus"});
  run(2);
  followToTheEnd();
  expectAllTaught();
  EXPECT_EQ(hub().DbCampain->Level, 4);
}

TEST_F(TutorialTest, NobodyIsTaughtToPutOnSomethingWorse) {
  const auto lesson = static_cast<int>(ETutorialStep::EquipFirstItem);
  followTheHand([=, this] { return step() == lesson && shows("UiMain"); });
  const DataUnitRef tank = hub().GetCurrentDataUnit();
  ItemManager& items = *ItemManager::Instance();
  items.AutoEquipItem(tank->type);
  // The tank has to be equipped before this, as front() below needs an item. The copy is what he
  // must still wear at the end.
  const std::vector<DataItemRef> worn = tank->ListItem;
  const EItemPosition taken = items.GetPos(worn.front()->type);
  items.RemoveItem(std::vector(items.ListItemOwn));
  // The one spare item fits the place that is taken but is common and of level 1, so the lesson
  // has nothing better to offer and must pass by itself.
  items.AddItem({{.type = items.GetTypeItem(RES_type::Item_Heal, ERarity::Common, taken, 0), .level = 1}});
  followTheHand([=] { return step() != lesson; });
  EXPECT_EQ(tank->ListItem, worn);
}

TEST_F(TutorialTest, WhatTheHandPointsAtCanNotBeDraggedOutOfSight) {
  followTheHand([this] { return shows("Special/Buttons/Open") && shows("Hand"); });
  drag("Special/Buttons/Open", {0, -600});
  run(2);
  followToTheEnd();
  expectAllTaught();
}

TEST_F(TutorialTest, TheHandBringsBackAPlayerWhoHasLookedAround) {
  followTheHand([] { return step() == static_cast<int>(ETutorialStep::WinLevel2); });
  go({"Values/More", "Tabs/Weapon", "Stage/Next", "UiUpgrade/Home", "Me/Vip"});
  // tryPress() makes the condition a deed: the player presses Play himself as soon as he can,
  // ahead of the hand.
  followTheHand([this] { return shows("UiMain") && tryPress("UiMain/Play"); });
  go({"Levels/Level"});  // the last of the land, which is locked
  followTheHand([this] { return step() == static_cast<int>(ETutorialStep::EvolveTank) && tryPress("ToPulls"); });
  go({"UiShop//Go", "UiGacha/Close"});
  EXPECT_TRUE(runUntil([this] { return shows("Guide/Hand"); }, 1.2f));
  followToTheEnd();
  expectAllTaught();
}

TEST_F(TutorialTest, TheHandPointsAtWhatIsFreeBeforeItLeadsHome) {
  followTheHand([] { return step() == static_cast<int>(ETutorialStep::WinLevel2); });
  go({"UiUpgrade/Home"});
  const auto visit = [this](std::string_view page) {
    go({page});
    // The hand takes what the page gives and has to find the way back to the main screen, which
    // ends the visit.
    followTheHand([] { return UIManager::Instance()->GetLastUiActive()->uiName == UIName::Main; });
  };
  for (const std::string page : {"Small/Mail", "Collect/Quests", "Collect/BeginnerQuests", "Collect/Passes"}) {
    EXPECT_TRUE(shows(page + "/Dot")) << page;
    visit(page);
    EXPECT_FALSE(shows(page + "/Dot")) << page;
  }
  const int gems = held(Gems);
  visit("Tabs/Shop");  // its dot stays lit for gold that costs an ad
  EXPECT_EQ(held({RES_type::Chest, 0}), 0);
  EXPECT_GE(held(Gems), gems);
}

TEST_F(TutorialTest, AfterADefeatTheHandPointsAtAnotherTry) {
  followTheHand([this] { return shows("UiGameplayCampain"); });
  run(3);
  LevelManager::Instance()->currentLevel->OnEndGame(false, "test");
  run(8);
  ASSERT_TRUE(shows("UiLoseCampain"));
  // A single touch, not followTheHand(), since the very first one has to lead to the levels.
  touch(find("Hand")->position());
  EXPECT_TRUE(shows("UiSelectLevel"));
}

TEST_F(TutorialTest, APlayerWhoHasRunAheadIsTaughtTheRestWithoutFightingAgain) {
  TutorialManager::Instance()->SetStepTutorial(static_cast<int>(ETutorialStep::WinLevel2));
  shortcuts::reachLevel(9);
  shortcuts::growTank(10);
  give(Gold, 5000);
  restart();
  followToTheEnd();
  expectAllTaught(1);  // those of the levels are only for who wins them
  // Still 9, so no further level was won on the way.
  EXPECT_EQ(hub().DbCampain->Level, 9);
}

}
