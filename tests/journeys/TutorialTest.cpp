#include "data/TutorialManager.h"
#include "driver/BattlePlayer.h"
#include "engine/interface/Touches.h"
#include "progression/items/ItemManager.h"
#include "support/ShoppingTest.h"

namespace {

// Somebody who presses only what the hand points at, and fights when there is a fight.
class TutorialTest : public ShoppingTest {
 protected:
  TutorialTest() : ShoppingTest([] {}) {}

  static int step() { return TutorialManager::Instance()->StepTutorial(); }

  void touch(engine::Vec2 pixel) {
    engine::Touches::press(0, pixel);
    run(0.05f);
    engine::Touches::release(0);
    run(0.3f);
  }

  // Until the step that is due has ended.
  void followTheHand() {
    constexpr std::int64_t Patience = 240'000;  // milliseconds
    const int due = step();
    for (const std::int64_t start = now(); step() == due; frame()) {
      ASSERT_LT(now() - start, Patience) << "step " << due << " is stuck at " << testing::PrintToString(texts());
      if (GameManager::Instance()->gameState == GameState::PLAYING) {
        fighter.play();
      } else if (shows("Hand")) {
        touch(find("Hand")->position());
      } else {
        run(0.1f);
      }
    }
  }

  // What the player does after each step is up to the test.
  void followToTheEnd(const std::function<void()>& afterStep) {
    while (step() <= static_cast<int>(ETutorialStep::StarterOffer)) {
      ASSERT_NO_FATAL_FAILURE(followTheHand());
      if (shows("Starter Pack")) ++starterOffers;
      afterStep();
    }
  }

  void expectAllTaught() {
    const DataUnit& tank = *hub().GetCurrentDataUnit();
    EXPECT_EQ(tank.levelEvolution, 2);
    EXPECT_EQ(hub().GetRes(RES_type::Evolution_Player, 0), 20);
    EXPECT_EQ(hub().GetRes(RES_type::Chest, 2), 0);
    EXPECT_GE(ItemManager::Instance()->ListItemOwn.size(), 2u);  // from the chest and the free pull
    EXPECT_TRUE(packs().IsActive(PackType::StarterPack));
  }

  BattlePlayer fighter;
  int starterOffers = 0;
};

TEST_F(TutorialTest, TheHandLeadsFromTheFirstBattleToTheStarterOffer) {
  ASSERT_NO_FATAL_FAILURE(followToTheEnd([] {}));
  expectAllTaught();
  EXPECT_EQ(hub().DbCampain->Level, 4);
  EXPECT_EQ(starterOffers, 1);

  run(1);
  go({"PackPopups//Close"});
  restartNextDay();
  run(3);
  EXPECT_FALSE(showsOffer() || shows("Hand"));
}

TEST_F(TutorialTest, ItGoesOnWhenTheGameIsKilledAfterEveryStep) {
  ASSERT_NO_FATAL_FAILURE(followToTheEnd([this] { killAndRestart(); }));
  expectAllTaught();
}

TEST_F(TutorialTest, APlayerWhoHasRunAheadIsTaughtTheRestWithoutFightingAgain) {
  TutorialManager::Instance()->SetStepTutorial(static_cast<int>(ETutorialStep::WinLevel2));
  shortcuts::reachLevel(9);
  shortcuts::growTank(10);
  give(Gold, 5000);
  restart();
  ASSERT_NO_FATAL_FAILURE(followToTheEnd([] {}));
  expectAllTaught();
  EXPECT_EQ(hub().DbCampain->Level, 9);
}

}
