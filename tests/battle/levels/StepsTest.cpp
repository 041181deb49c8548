/*
 * Lets an automatic player fight whole levels while a StepWatch counts quiet and greedy steps, and
 * expects no greedy one. Both tests share one helper and differ in the level and in how the tank
 * is fitted out beforehand.
 */
#include <gtest/gtest.h>

#include "battle/levels/LevelManager.h"
#include "battle/StepWatch.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "driver/BattlePlayer.h"
#include "driver/Driver.h"
#include "driver/Shortcuts.h"
#include "engine/Scenes.h"
#include "engine/World.h"
#include "progression/TutorialManager.h"

namespace {

void expectNoGreedyStep(int level, const std::function<void()>& fitOut) {
  Driver driver;
  // Made before the scene is loaded and told to outlive it, since the reference is used until the
  // end.
  StepWatch& watch = engine::World::create("Watch").add<StepWatch>();
  watch.object().outliveScene();
  const auto load = engine::Scenes::load(1);
  ASSERT_TRUE(driver.runUntil([&load] { return load->done(); }, 10));

  bool isOver = false;
  GameManager::OnEndGameplay->add([&isOver](auto&&...) { isOver = true; });
  TutorialManager::Instance()->EndTutCampain();
  fitOut();
  LevelManager::Instance()->StartLevel(level, ELevelDiff::Easy);
  BattlePlayer player;
  // The comma drops the result of play(), so the player acts at each look and only isOver ends the
  // wait.
  ASSERT_TRUE(driver.runUntil([&] { return player.play(), isOver; }, 200));
  // Keeps the next check from passing on nothing: of 1000 steps, more than 250 must be quiet.
  EXPECT_GT(watch.quietSteps, watch.steps / 4);
  EXPECT_EQ(watch.greedySteps, 0) << "of " << watch.quietSteps;
}

TEST(BattleSteps, WhatMakesNothingAllocatesNothing) {
  expectNoGreedyStep(2, [] {});
}

TEST(BattleSteps, NorInALateLevelWithAMergedTankItsGearAndItsDrone) {
  constexpr int GrandSamovar = 18;
  expectNoGreedyStep(296, [] {
    shortcuts::chooseTank(GrandSamovar);
    shortcuts::growTank(34);
    shortcuts::armTank();
    ASSERT_FALSE(DataManager::Instance()->GetCurrentDataUnit()->drones.empty());
  });
}

}
