/*
 * Lets simulated beginners and a more sensible player fight early levels, and watches that enemies
 * don't stand inside each other. Each level gets a Driver of its own, and thus a fresh game. In
 * every frame the player acts first, and then narrowestGap measures the enemies.
 */
#include <gtest/gtest.h>

#include "battle/levels/LevelManager.h"
#include "battle/units/BaseEnemy.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "driver/BattlePlayer.h"
#include "driver/ClumsyPlayer.h"
#include "driver/Driver.h"
#include "driver/Shortcuts.h"
#include "progression/TutorialManager.h"

namespace {

class BeginnerTest : public testing::TestWithParam<Clumsiness> {};

// How near the two nearest enemies on the road stand to each other.
float narrowestGap() {
  const auto enemies = engine::World::findAll<BaseEnemy>();
  // Stays at 100 if fewer than two enemies count.
  float gap = 100;
  for (const BaseEnemy* const one : enemies) {
    for (const BaseEnemy* const other : enemies) {
      // Wrecks may be driven over, and whoever has a tower is left out.
      if (one == other || one->IsDeath || other->IsDeath || one->tower || other->tower) continue;
      gap = std::min(gap, one->object().position().distance(other->object().position()));
    }
  }
  return gap;
}

// On the keys, through the hints, without ever aiming, and without having bought a single upgrade.
TEST_P(BeginnerTest, WinsTheFirstThreeLevels) {
  for (const int level : {1, 2, 3}) {
    Driver driver({.scene = 1, .seed = static_cast<std::uint64_t>(level), .preferences = {{"cf_tutorial", 0}}});
    // Only level 1 is played with the tutorial, and the check after the battle wants it finished
    // there.
    if (level > 1) TutorialManager::Instance()->EndTutCampain();
    LevelManager& levels = *LevelManager::Instance();
    levels.StartLevel(level, ELevelDiff::Easy);

    ClumsyPlayer player(GetParam());
    float gap = 100;
    driver.runUntil(
        [&] {
          player.play();
          // Keeps the smallest gap of the whole battle, so a single bad frame is enough to fail.
          gap = std::min(gap, narrowestGap());
          return GameManager::Instance()->gameState == GameState::GAMEOVER;
        },
        70);
    EXPECT_EQ(levels.TotalEnemyKill, levels.TotalEnemy) << "level " << level;
    EXPECT_FALSE(TutorialManager::Instance()->IsTutCampain());
    EXPECT_GT(gap, 5) << "enemies stood inside each other in level " << level;
  }
}

INSTANTIATE_TEST_SUITE_P(, BeginnerTest, testing::Values(Clumsiness::Holds, Clumsiness::Bursts, Clumsiness::Raised),
                         [](const auto& way) { return std::string(engine::nameOf(way.param)); });

// A mini-boss, larvae, a race and Stacklings. A pot that lands on somebody is pushed off at once.
TEST(EnemyRanks, NobodyStaysInsideAnother) {
  for (const int level : {12, 20, 26, 31}) {
    Driver driver({.scene = 1, .preferences = {{"cf_tutorial", 0}}});
    TutorialManager::Instance()->EndTutCampain();
    shortcuts::growTank(25);
    LevelManager::Instance()->StartLevel(level, ELevelDiff::Easy);
    BattlePlayer player;
    for (int inside = 0; GameManager::Instance()->gameState != GameState::GAMEOVER; driver.frame()) {
      player.play();
      // Counts frames in a row; one frame with enough room starts again at 0. Fourteen are
      // forgiven, the fifteenth fails.
      inside = narrowestGap() < 4.5f ? inside + 1 : 0;
      ASSERT_LT(inside, 15) << "frames, in level " << level;
    }
  }
}

}
