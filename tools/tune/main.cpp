// Plays levels of the campaign with simple sense, and says how they went:
//
//   tune 1 12                 levels 1 to 12, ten battles each, with the tank that an eager player has by then
//   tune 12 12 20 --tank 5    level 12, twenty battles, with a tank of level 5
//
// A line tells the wins, with the median of their time and of the health that was left, and how many enemies were left
// in the battles that were lost.
#include <cstdio>
#include <cstring>

#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/TutorialManager.h"
#include "driver/BattlePlayer.h"
#include "driver/Driver.h"
#include "engine/Time.h"
#include "framework/GameManager.h"

namespace {

struct Result {
  bool isWon = false;
  double seconds = 0;
  double health = 0;  // 0 to 1
  double enemies = 0;
};

// Campaign levels, and how far a tank is by then.
constexpr std::pair<int, int> Curve[] = {{1, 1},   {2, 8},    {3, 10},   {5, 12},    {8, 13},    {12, 15},
                                         {15, 15}, {28, 24},  {36, 27},  {47, 33},   {56, 39},   {71, 46},
                                         {85, 54}, {112, 66}, {136, 79}, {196, 104}, {227, 110}, {304, 110}};

int tankLevelAt(int level) {
  for (std::size_t i = 1; i < std::size(Curve); ++i) {
    const auto [before, from] = Curve[i - 1];
    const auto [after, to] = Curve[i];
    if (level <= after) return from + (to - from) * (level - before) / (after - before);
  }
  return std::end(Curve)[-1].second;
}

Result fight(int level, int tankLevel, std::uint64_t seed) {
  Driver driver({.scene = 1, .seed = seed});
  Result result;
  bool isOver = false;
  GameManager::OnEndGameplay->add([&](GameMode, LevelPassStatus status, int, ELevelDiff, const std::string&) {
    isOver = true;
    result.isWon = status == LevelPassStatus::Win;
  });
  TutorialManager::Instance()->EndTutCampain();
  DataUnit& unit = *DataManager::Instance()->GetCurrentDataUnit();
  unit.level = tankLevel;
  unit.levelEvolution = ConfigStats::ConvertLvToEvolution(tankLevel);
  LevelManager& levels = *LevelManager::Instance();
  levels.StartLevel(level, ELevelDiff::Easy);

  const double start = engine::Time::now();
  BattlePlayer player;
  driver.runUntil([&] { return player.play(), isOver; }, 260);
  result.seconds = engine::Time::now() - start;
  result.enemies = levels.TotalEnemy - levels.TotalEnemyKill;
  if (const auto tank = levels.currentLevel->player)
    result.health = static_cast<double>(tank->CurrentHealth()) / tank->stats->health;
  return result;
}

double median(std::vector<double> values) {
  if (values.empty()) return 0;
  std::ranges::sort(values);
  return values[values.size() / 2];
}

void tell(int level, int tankLevel, int battles) {
  std::vector<double> seconds, health, enemies;
  for (int seed = 1; seed <= battles; ++seed) {
    const Result result = fight(level, tankLevel, static_cast<std::uint64_t>(seed));
    if (!result.isWon) {
      enemies.push_back(result.enemies);
      continue;
    }
    seconds.push_back(result.seconds);
    health.push_back(result.health);
  }
  std::printf("level %3d  tank %3d  %2zu of %d won  %3.0f s  %3.0f %% health left  %2.0f enemies left\n", level,
              tankLevel, seconds.size(), battles, median(seconds), median(health) * 100, median(enemies));
  std::fflush(stdout);
}

}

int main(int count, char** arguments) {
  std::vector<int> numbers;
  int tankLevel = 0;
  for (int i = 1; i < count; ++i) {
    if (std::strcmp(arguments[i], "--tank") == 0 && i + 1 < count) {
      tankLevel = std::atoi(arguments[++i]);
    } else {
      numbers.push_back(std::atoi(arguments[i]));
    }
  }
  if (numbers.size() < 2 || numbers.size() > 3) {
    std::fprintf(stderr, "usage: tune FIRST LAST [BATTLES] [--tank LEVEL]\n");
    return 2;
  }
  for (int level = numbers[0]; level <= numbers[1]; ++level)
    tell(level, tankLevel > 0 ? tankLevel : tankLevelAt(level), numbers.size() > 2 ? numbers[2] : 10);
}
