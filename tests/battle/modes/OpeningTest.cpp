/*
 * Plays the opening of the game as a new player would, with a finger that follows the hand on the
 * screen, and checks its length, its hints and what happens when it is cut off. Nearly everything
 * runs through playUntil, which goes on until a given thing is shown and tells how long that took.
 * The fixture skips none of the preparations that ModeTest would otherwise skip.
 */
#include "data/ConfigStats.h"
#include "engine/interface/Touches.h"
#include "ModeTest.h"

namespace {

using testing::ElementsAre;

class OpeningTest : public ModeTest {
 protected:
  OpeningTest() : ModeTest([] {}, {.scene = 0, .preferences = {{"cf_show_langage", 0}, {"time_splash_scr", 1}}}) {}

  void begin() {
    go({"UiMain/Play", "Levels/Level", "FIGHT!"});
    ASSERT_TRUE(runUntil([&] { return shows("UIIntroTutorial"); }, 3));
  }

  // He holds whatever the hand points at, and in a hurry he keeps tapping the story. The answer is in seconds.
  float playUntil(std::string_view shown, bool isInHurry = false) {
    // The clock counts in milliseconds, so the loop gives up after three minutes.
    const std::int64_t start = now();
    std::optional<engine::Vec2> held;
    while (!shows(shown) && now() - start < 180'000) {
      const auto wanted = shows("Hand") ? std::optional(find("Hand")->position()) : std::nullopt;
      // The finger lifts when the hand is gone or has moved more than 40 away. The frame after it
      // lets the game see the release before the next press, which may follow at once.
      if (held && (!wanted || (*wanted - *held).length() > 40)) engine::Touches::release(0), held.reset(), frame();
      if (wanted && !held) engine::Touches::press(0, *(held = wanted));
      // Taps only while nothing is held, because both use finger 0. The frame in between makes
      // press and release two separate events.
      if (isInHurry && !held) engine::Touches::press(0, {640, 360}), frame(), engine::Touches::release(0);
      run(0.25f);
    }
    if (held) engine::Touches::release(0);
    EXPECT_TRUE(shows(shown)) << testing::PrintToString(texts());
    return static_cast<float>(now() - start) / 1000;
  }
};

TEST_F(OpeningTest, ItsHintsLeadThroughTheStoryToTheFirstWin) {
  begin();
  EXPECT_NEAR(playUntil("UiWinCampain"), 70, 10);
  EXPECT_THAT(ends, ElementsAre(LevelPassStatus::Win));
  EXPECT_NEAR(tank()->object().position().y, 2, 2);  // on the beach
  killAndRestart();
  EXPECT_EQ(hub().DbCampain->Level, 2);
}

TEST_F(OpeningTest, TheTalkCanBeCutShort) {
  ConfigStats::Instance()->ControllerType = 2;  // the opening has buttons all the same
  begin();
  EXPECT_LT(playUntil("UiWinCampain", true), 55);
}

TEST_F(OpeningTest, ThePadIsNeverSeenWithoutItsFirstHint) {
  begin();
  ASSERT_TRUE(runUntil([&] { return shows("Pad"); }, 60));
  EXPECT_TRUE(shows("Hold to drive"));
  EXPECT_FALSE(shows("Pad/Drone"));
  EXPECT_FALSE(shows("3.2s"));  // of a skill that is ready
}

TEST_F(OpeningTest, ItCantBeLostAndBeginsAnewForWhoeverLeavesIt) {
  begin();
  playUntil("MoveRight", true);
  run(2);
  // This hit would kill any ordinary tank, yet in the opening it has to survive.
  hit(*tank());
  run(3);
  EXPECT_FALSE(tank()->IsDeath);
  killAndRestart();
  begin();
  playUntil("UiWinCampain", true);
}

TEST_F(OpeningTest, WhoBeatsBothEnemiesAheadOfTheLessonsIsOnlyShownTheWayOn) {
  begin();
  playUntil("MoveRight", true);
  // Both enemies fall before the lessons about them have come, so those lessons must not appear
  // afterwards.
  ASSERT_TRUE(winUntil([] { return levels().TotalEnemyKill == 2; }));
  run(0.5f);
  EXPECT_FALSE(shows("Lesson"));
  playUntil("UiWinCampain", true);
}

TEST_F(OpeningTest, AHintWaitsBehindThePause) {
  begin();
  for (const std::string_view lesson : {"Hold to drive", "Hold to fire"}) {
    playUntil(lesson, true);
    go({"Pause"});
    EXPECT_FALSE(shows("Hand")) << lesson;
    go({"Resume"});
    EXPECT_TRUE(shows("Hand")) << lesson;
  }
}

// By then the hints count as done, so the enemies of the second opening don't wait for the player to learn.
TEST_F(OpeningTest, ItEndsTooForWhoeverWasCutOffInItsLastScene) {
  begin();
  playUntil("MoveRight", true);
  // The story screen also opens the battle, so the test first goes on to the driving lesson; the
  // next story is then the closing one.
  playUntil("UIIntroTutorial/Story", true);
  killAndRestart();

  begin();
  playUntil("UiWinCampain", true);
  EXPECT_EQ(hub().DbCampain->Level, 2);
}

}
