// The side modes, played with simple sense and without a revive:
//
//   tune dungeon 1 5                 stages 1 to 5, ten battles each, with what the usual player has by then
//   tune tower 1 10 --tower 3        the third tower
//   tune tower 1 10 3 --least 1      the least tank that wins most of three battles: how steeply the floors rise
//   tune ship 1 1 --tank 40          how many stages a tank of level 40 clears without any equipment
//   tune guild 20 20 --boss 9        the damage done to a guild's boss of level 20
//   tune halloween 0 9               the steps of the event
#include <cstdio>
#include <ranges>

#include "battle/levels/LevelManager.h"
#include "battle/levels/modes/LevelBattleship.h"
#include "battle/levels/modes/LevelBossSecret.h"
#include "battle/levels/modes/LevelGuildBoss.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/TowerOfTrialsDataManager.h"
#include "driver/BattlePlayer.h"
#include "engine/Text.h"
#include "progression/TutorialManager.h"
#include "quests/events/BossSecretDataManager.h"
#include "tune/Command.h"
#include "tune/Fight.h"

namespace {

struct Mode {
  GameMode gameMode;
  int (*campaignLevelAt)(int stage);  // how far a player is who comes to a stage
  void (*start)(int stage, const Arguments&);
  const char* counts = nullptr;  // what the mode counts instead of wins
  int (*count)(const LevelBase&) = nullptr;
};

Fight::Result fight(const Mode& mode, int stage, int tankLevel, int seed, const Arguments& given, double& count) {
  const auto start = [&] {
    TutorialManager::Instance()->EndTutCampain();
    if (given.options.contains("tank") || given.options.contains("least")) {
      raiseTank(tankLevel);
    } else {
      Outfit::at(mode.campaignLevelAt(stage)).wear();
    }
    GameManager::Instance()->gameMode = mode.gameMode;
    mode.start(stage, given);
    LevelManager::Instance()->currentLevel->isSecondChange = true;
  };
  const auto play = [&, player = BattlePlayer()]() mutable {
    player.play();
    if (mode.count) count = mode.count(*LevelManager::Instance()->currentLevel);
  };
  return Fight{start, play, static_cast<std::uint64_t>(seed), given.text("pictures")}.run();
}

bool winsMost(const Mode& mode, int stage, int tankLevel, const Arguments& given) {
  const int most = given.number(2, 10) / 2 + 1;
  int won = 0, lost = 0;
  for (double count = 0; won < most && lost < most;)
    ++(fight(mode, stage, tankLevel, given.number("seed", 1) + won + lost, given, count).isWon ? won : lost);
  return won == most;
}

// One above the highest level means that no tank without equipment wins.
int leastTank(const Mode& mode, int stage, const Arguments& given) {
  const auto levels = std::views::iota(1, ConfigStats::MAX_LEVEL_PLAYER + 1);
  const auto loses = [&](int level) { return !winsMost(mode, stage, level, given); };
  return 1 + static_cast<int>(std::ranges::partition_point(levels, loses) - levels.begin());
}

void tell(const Mode& mode, const Arguments& given) {
  const int first = given.number(0, 1);
  for (int stage = first; stage <= given.number(1, first); ++stage) {
    const int tankLevel = given.number("tank", tankLevelAt(mode.campaignLevelAt(stage)));
    if (given.number("least", 0) != 0) {
      std::printf("stage %3d  tank %3d  needs %3d\n", stage, tankLevel, leastTank(mode, stage, given));
      continue;
    }
    std::vector<Fight::Result> results;
    std::vector<double> counts;
    for (int battle = 0; battle < given.number(2, 10); ++battle)
      results.push_back(fight(mode, stage, tankLevel, given.number("seed", 1) + battle, given, counts.emplace_back()));
    std::string outcome = mode.count ? engine::format("{0} {1}  ", static_cast<int>(median(counts)), mode.counts) : "";
    if (!mode.count || std::ranges::any_of(results, &Fight::Result::isWon)) outcome += summary(results);
    std::printf("stage %3d  tank %3d  %s\n", stage, tankLevel, outcome.c_str());
    std::fflush(stdout);
  }
}

void startStage(int stage, const Arguments&) {
  LevelManager::Instance()->StartLevel(stage, ELevelDiff::Easy);
}

// Whatever the tower's faction, the first tank goes in: the towers are compared, not the tanks.
void startTower(int stage, const Arguments& given) {
  const auto tower = static_cast<ETowerType>(given.number("tower", 1));
  const DataManager& hub = *DataManager::Instance();
  hub.towerOfTrialsDataManager->SelectTowerTank(hub.GetCurrentDataUnit()->type, tower, false);
  LevelManager::Instance()->StartTowerOfTrialsLevel(stage, tower);
}

void startGuildBoss(int level, const Arguments& given) {
  LevelManager::Instance()->StartGuildBossLevel(static_cast<std::int16_t>(given.number("boss", 8)), level,
                                                ELevelDiff::Hard);
}

void startHalloween(int step, const Arguments&) {
  BossSecretDataManager::Instance()->SetBossSecretLevel("autumn", static_cast<std::uint8_t>(step));
  LevelManager::Instance()->StartEventBossSecret(EEventName::Halloween, "autumn");
}

template <class Level, int Level::* Count>
int countOf(const LevelBase& level) {
  return dynamic_cast<const Level&>(level).*Count;
}

const Mode Dungeon{GameMode::Dungeon, [](int stage) { return stage == 1 ? 11 : 18 * stage; }, startStage};
const Mode Treasure{GameMode::SecretTreasure, [](int stage) { return 5 + 6 * stage; }, startStage};
const Mode Tower{GameMode::TowerOfTrials, [](int stage) { return std::max(2, 5 * stage); }, startTower};
const Mode Ship{GameMode::Battleship, [](int) { return 40; },
                [](int, const Arguments&) { LevelManager::Instance()->StartBattleship(); }, "stages",
                countOf<LevelBattleship, &LevelBattleship::stateBoss>};
const Mode Guild{GameMode::GuildBoss, [](int) { return 75; }, startGuildBoss, "damage",
                 countOf<LevelGuildBoss, &LevelGuildBoss::dameDeal>};
const Mode Halloween{GameMode::EventBossSecret, [](int) { return 56; }, startHalloween, "damage",
                     countOf<LevelBossSecret, &LevelBossSecret::dameDeal>};

const std::string Usage = "FIRST [LAST [BATTLES]] [--tank LEVEL] [--least 1] [--seed N] [--pictures FOLDER]";
const Command commands[] = {
    {"dungeon", Usage, [](const Arguments& given) { tell(Dungeon, given); }},
    {"treasure", Usage, [](const Arguments& given) { tell(Treasure, given); }},
    {"tower", Usage + " [--tower 1-4]", [](const Arguments& given) { tell(Tower, given); }},
    {"ship", Usage, [](const Arguments& given) { tell(Ship, given); }},
    {"guild", Usage + " [--boss ID]", [](const Arguments& given) { tell(Guild, given); }},
    {"halloween", Usage, [](const Arguments& given) { tell(Halloween, given); }},
};

}
