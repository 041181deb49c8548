/*
 * Follows the red dots of the menus as a player would and checks that they lead to something that
 * can be done. followDots() leaves the walk to DotFollower and brings the game home again after
 * each dot; the fixtures differ in the progress that the player starts with.
 */
#include "data/modes/CommanderDataManager.h"
#include "data/packs/AbsIAPManager.h"
#include "driver/DotFollower.h"
#include "driver/evening/Finger.h"
#include "framework/MGTime.h"
#include "support/GameTest.h"

namespace {

class RedDotsTest : public GameTest {
 protected:
  using GameTest::GameTest;

  void followDots(int count) {
    // The fixed seed makes a failing walk repeatable.
    std::mt19937_64 luck(1);
    DotFollower follower(luck, [this](double seconds) { run(static_cast<float>(seconds)); });
    for (int i = 0; i < count; ++i) {
      if (const auto way = follower.Follow()) ADD_FAILURE() << "nothing can be done at the end of " << *way;
      // A begun battle is left by a restart, other pages by their way home.
      DotFollower::hasBegunGame() ? restart() : Finger(*this).goHome();
    }
  }
};

TEST_F(RedDotsTest, ANewPlayersDotsLeadToSomething) {
  followDots(10);
}

TEST_F(RedDotsTest, NoneLeadsToATournamentThatIsNotHeld) {
  shortcuts::reachLevel(15);
  CommanderDataManager::Current().CompleteTutorial();
  restart();
  EXPECT_TRUE(shows("Tournament/Open"));
  EXPECT_FALSE(shows("Tournament/Open/Dot"));

  CommanderDataManager::Current().SaveDataCommanderTournamentInfo({.startTime = 1, .closeTime = 2});
  restart();
  EXPECT_TRUE(shows("Tournament/Open/Dot")) << "after last week's comes this week's";
}

struct VeteransDotsTest : RedDotsTest {
  VeteransDotsTest()
      : RedDotsTest([] {
          shortcuts::becomeVeteran();
          AbsIAPManager::Find()->AddPurchase(PackType::BossPack1, 0, "bounty_1");
          const std::int64_t now = MGTime::GetUtcTime();
          // Open from now for a day, so the dot is lit when the test begins.
          CommanderDataManager::Current().SaveDataCommanderTournamentInfo(
              {.startTime = now, .closeTime = now + MGTime::Day});
          CommanderDataManager::Current().CompleteTutorial();
        }) {}
};
TEST_F(VeteransDotsTest, EachLeadsToSomething) {
  EXPECT_TRUE(shows("Bounty1/Dot") && shows("Tournament/Open/Dot"));
  followDots(40);
}

}
