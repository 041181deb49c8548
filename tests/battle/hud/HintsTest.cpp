/*
 * Plays the first campaign battle with the preference cf_tutorial at 0 and checks how the control
 * lessons move on. Input goes in through the driver, and each test then waits for its effect on
 * TutorialManager's StepTutCampain, the count of kills or the tank's health. One player obeys
 * every hint, one runs ahead of them, and one uses a controller type under which the enemy attacks
 * without any lesson done.
 */
#include <gtest/gtest.h>

#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "data/GameManager.h"
#include "driver/BattlePlayer.h"
#include "driver/Driver.h"
#include "progression/TutorialManager.h"

namespace {

// A new player who does nothing but what the hand points at.
TEST(HintsTest, TheFirstBattleTeachesTheControls) {
  Driver driver({.scene = 1, .preferences = {{"cf_tutorial", 0}}});
  GameManager::Instance()->gameMode = GameMode::Campain;
  const auto levels = LevelManager::Instance();
  const auto lessons = TutorialManager::Instance();
  levels->StartLevel(1, ELevelDiff::Easy);
  // Waits for the hand, then holds the control until the lesson has become next. If the hand
  // doesn't come, the ASSERT leaves only this lambda, and the test itself goes on.
  const auto follow = [&](const char* control, ControlLesson next) {
    ASSERT_TRUE(driver.runUntil([&] { return driver.shows("UiTutorial/Hand"); }, 3)) << control;
    driver.hold(control);
    EXPECT_TRUE(driver.runUntil([&] { return lessons->StepTutCampain == next; }, 20)) << control;
    driver.release(control);
  };
  const auto followToTheFirstShot = [&] {
    follow("MoveRight", ControlLesson::Raise);
    EXPECT_THROW(driver.hold("Shoot"), CantDo);  // one thing at a time
    follow("BarrelUp", ControlLesson::Lower);
    follow("BarrelDown", ControlLesson::Fire);
  };
  followToTheFirstShot();
  levels->ClearCurrentLevel();  // he leaves, and comes back
  levels->StartLevel(1, ELevelDiff::Easy);
  // The lessons begin again at the first one, because the player left before he had finished them.
  followToTheFirstShot();
  driver.hold("Shoot");
  EXPECT_TRUE(driver.runUntil([&] { return levels->TotalEnemyKill > 0; }, 8)) << "the first shots hit";
  driver.release("Shoot");
  follow("MoveRight", ControlLesson::Special);
  driver.press("Special");
  EXPECT_FALSE(lessons->IsTutCampain());
  EXPECT_FALSE(driver.shows("UiTutorial/Hand"));
}

// Once all controls work, a player may try the special skill before its lesson comes.
TEST(HintsTest, WhoIsAheadOfTheLessonsEndsThemToo) {
  Driver driver({.scene = 1, .preferences = {{"cf_tutorial", 0}}});
  GameManager::Instance()->gameMode = GameMode::Campain;
  const auto lessons = TutorialManager::Instance();
  LevelManager::Instance()->StartLevel(1, ELevelDiff::Easy);
  // Unlike follow in the test above, this doesn't wait for the hand, so it acts as soon as the
  // control works.
  const auto holdUntil = [&](const char* control, ControlLesson next) {
    driver.hold(control);
    EXPECT_TRUE(driver.runUntil([&] { return lessons->StepTutCampain == next; }, 20)) << control;
    driver.release(control);
  };
  holdUntil("MoveRight", ControlLesson::Raise);
  holdUntil("BarrelUp", ControlLesson::Lower);
  holdUntil("BarrelDown", ControlLesson::Fire);
  // The special skill is used while the lesson is still Fire. After a kill, holding MoveRight must
  // then be enough to end the tutorial, with no second press of Special.
  driver.press("Shoot");
  driver.press("MoveRight");
  driver.press("Special");
  driver.hold("Shoot");
  EXPECT_TRUE(driver.runUntil([] { return LevelManager::Instance()->TotalEnemyKill > 0; }, 20));
  driver.hold("MoveRight");
  EXPECT_TRUE(driver.runUntil([&] { return !lessons->IsTutCampain(); }, 20));
}

TEST(HintsTest, AgainstAPadWithoutHintsTheEnemyDoesNotWaitForThem) {
  Driver driver({.scene = 1, .preferences = {{"cf_tutorial", 0}}});
  ConfigStats::Instance()->ControllerType = 2;
  GameManager::Instance()->gameMode = GameMode::Campain;
  LevelManager::Instance()->StartLevel(1, ELevelDiff::Easy);
  driver.run(2);
  const auto tank = LevelManager::Instance()->currentLevel->player;
  driver.hold("Right");
  EXPECT_TRUE(driver.runUntil([&] { return tank->CurrentHealth() < tank->stats->health; }, 20));
}

}
