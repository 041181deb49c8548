#include "tune/Fight.h"

#include <cstdio>

#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "driver/BattleEnd.h"
#include "driver/Driver.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "sdk/analytics/LogEndGame.h"

namespace {

constexpr float Patience = 260;  // seconds; longer than any battle's clock
constexpr int FramesAPicture = 120;

// Campaign levels, and how far a tank is by then.
constexpr std::pair<int, int> Curve[] = {{1, 1},   {2, 8},    {3, 10},   {5, 12},    {8, 13},    {12, 15},
                                         {15, 15}, {28, 24},  {36, 27},  {47, 33},   {56, 39},   {71, 46},
                                         {85, 54}, {112, 66}, {136, 79}, {196, 104}, {227, 110}, {304, 110}};

}

Fight::Result Fight::run() const {
  Driver driver({.scene = 1, .seed = seed, .preferences = {{"cf_tutorial", 0}}});  // level 1 is not the opening
  BattleEnd end;
  start();

  const double begin = engine::Time::now();
  if (!pictures.empty()) std::filesystem::create_directories(pictures);
  for (int frame = 1; !end.hasCome && engine::Time::now() - begin < Patience; ++frame) {
    play();
    driver.frame();
    if (!pictures.empty() && frame % FramesAPicture == 0)
      driver.save(engine::format("{0}/{1}.png", pictures, 1000 + frame / FramesAPicture));
  }

  const LevelManager& levels = *LevelManager::Instance();
  Result result{.isOver = end.hasCome, .isWon = end.isWon, .reason = end.reason};
  result.seconds = engine::Time::now() - begin;
  result.enemies = levels.TotalEnemy - levels.TotalEnemyKill;
  if (const auto tank = levels.currentLevel->player)
    result.health = static_cast<double>(tank->CurrentHealth()) / tank->stats->health;
  return result;
}

void raiseTank(int level) {
  DataUnit& unit = *DataManager::Instance()->GetCurrentDataUnit();
  unit.level = level;
  unit.levelEvolution = ConfigStats::ConvertLvToEvolution(level);
}

int tankLevelAt(int level) {
  for (std::size_t i = 1; i < std::size(Curve); ++i) {
    const auto [before, from] = Curve[i - 1];
    const auto [after, to] = Curve[i];
    if (level <= after) return from + (to - from) * (level - before) / (after - before);
  }
  return std::end(Curve)[-1].second;
}

double median(std::vector<double> values) {
  if (values.empty()) return 0;
  std::ranges::sort(values);
  return values[values.size() / 2];
}

std::string summary(const std::vector<Fight::Result>& results) {
  std::vector<double> seconds, health, enemies;
  int late = 0;
  for (const Fight::Result& result : results) {
    late += !result.isOver || result.reason == LogEndGame::TimeOut;
    if (!result.isWon) {
      enemies.push_back(result.enemies);
      continue;
    }
    seconds.push_back(result.seconds);
    health.push_back(result.health);
  }
  char won[80];
  std::snprintf(won, sizeof won, "%2zu of %zu won  %3.0f s  %3.0f %% health left", seconds.size(), results.size(),
                median(seconds), median(health) * 100);
  std::string text = won;
  if (!enemies.empty()) text += engine::format("  lost with {0} enemies left", static_cast<int>(median(enemies)));
  if (late > 0) text += engine::format("  {0} out of time", late);
  return text;
}
