#include <gtest/gtest.h>

#include "battle/levels/LevelCampain1.h"
#include "battle/levels/LevelManager.h"
#include "data/DataManager.h"
#include "data/TutorialManager.h"
#include "driver/BattlePlayer.h"
#include "driver/Driver.h"
#include "driver/Shortcuts.h"
#include "engine/animation/Skeleton.h"
#include "engine/Scenes.h"
#include "engine/World.h"
#include "framework/GameManager.h"
#include "support/Allocations.h"

namespace {

using engine::World;

// What there is in the world and what is going on. It changes when anything is made, goes, begins or ends.
struct Census {
  std::size_t objects = 0, components = 0, active = 0;
  std::uint64_t newest = 0;
  int begun = 0;  // animations
  int wave = 0;
  bool operator==(const Census&) const = default;

  static Census take() {
    Census census;
    for (const engine::Object* root : World::roots()) census.count(*root);
    return census;
  }

 private:
  void count(const engine::Object& object) {
    if (!object.alive()) return;
    ++objects;
    newest = std::max(newest, object.number());
    for (const engine::Component* component : object.components()) {
      ++components;
      if (component->enabled()) ++active;
      if (const auto* skeleton = dynamic_cast<const engine::Skeleton*>(component)) {
        for (int track = 0; track < 4; ++track) {
          const auto entry = skeleton->playing(track);
          if (entry && entry->current() == 0) ++begun;
        }
      }
      if (const auto* level = dynamic_cast<const LevelCampain1*>(component)) wave = level->waveIdx;
    }
    for (const engine::Object* child : object.children()) count(*child);
  }
};

// Looks at every physics step. It is older than all else, so it has the first turn in a step and in what follows.
class Watch : public engine::Component {
  DESCRIBED(Watch)

  int steps = 0, quietSteps = 0, greedySteps = 0;

  void onStep() override {
    const Census last = std::exchange(census, Census::take());
    isQuiet = census == last;  // what is new still settles in
    before = allocations();
  }
  void onFrame() override {
    const std::size_t asked = allocations() - before;
    ++steps;
    if (!isQuiet || Census::take() != census) return;
    ++quietSteps;
    if (asked > 0) ++greedySteps;
  }

 private:
  Census census;
  bool isQuiet = false;
  std::size_t before = 0;
};
DESCRIBE(Watch, engine::Component)

void expectNoGreedyStep(int level, const std::function<void()>& fitOut) {
  Driver driver;
  Watch& watch = World::create("Watch").add<Watch>();
  watch.object().outliveScene();
  const auto load = engine::Scenes::load(1);
  ASSERT_TRUE(driver.runUntil([&load] { return load->done(); }, 10));

  bool isOver = false;
  GameManager::OnEndGameplay->add([&isOver](auto&&...) { isOver = true; });
  TutorialManager::Instance()->EndTutCampain();
  fitOut();
  LevelManager::Instance()->StartLevel(level, ELevelDiff::Easy);
  BattlePlayer player;
  ASSERT_TRUE(driver.runUntil([&] { return player.play(), isOver; }, 200));
  EXPECT_GT(watch.quietSteps, watch.steps / 2);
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
