// The same few levels with every tank at the same level:
//
//   tune tanks                                 all of them, three battles on each level
//   tune tanks 1 --id 11 --pictures /tmp/11    one of them, to be looked at
//   tune tanks --skills 0                      only the times, which is quicker
//   tune tanks --behind 20                     on nine levels from 61 to 197, as a player has them by then, but with a
//                                              tank 20 levels behind, so that some battles are lost
//   tune tanks 6 --behind 0 --at 201           the same on one level
//
// A line tells a tank's wins and its median time, and names the skills that made no difference to any battle. The
// lines at the end tell how much longer the slowest tank of each rarity needs than the fastest.
#include <cstdio>
#include <optional>

#include "battle/attacks/BaseAttack.h"
#include "battle/drops/DropResManager.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/DataManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "driver/BattlePlayer.h"
#include "driver/Shortcuts.h"
#include "engine/Text.h"
#include "progression/TutorialManager.h"
#include "tune/Command.h"
#include "tune/Fight.h"

namespace {

constexpr int TankLevel = 55;  // at which every skill is open

// A march, a mini-boss and a boss. A merged tank has the growth of both its parents behind it, so it meets the same
// three two hundred levels on.
constexpr std::array Levels{41, 44, 50}, MergedLevels{233, 236, 250};

// For the skills that wait until the tank is nearly beaten.
constexpr int Hopeless = 161, HopelessMerged = 298, HopelessOnHard = 299;

struct Tank {
  int id;
  std::string name;
  ERarityUnit rarity;
  std::size_t skills;
};

struct Battle {
  int level;
  std::optional<int> behind;  // with a player's gear, and so many levels behind him
  std::uint64_t seed = 1;
  std::optional<std::size_t> without;  // a skill, by its row
  std::string pictures;
};

struct Outcome {
  Fight::Result result;
  float goldRate = 0;

  bool operator==(const Outcome& o) const {
    return result.seconds == o.result.seconds && result.health == o.result.health && goldRate == o.goldRate;
  }
};

std::vector<Tank> allTanks() {
  const Driver driver({.scene = 1});
  std::vector<Tank> tanks;
  for (const DataBaseCharacter& row : DataManager::Instance()->dbCharacter().dataPlayer)
    tanks.push_back({row.resType.id, row.name, row.rarity, row.skillInfor.size()});
  return tanks;
}

Outcome fight(const Tank& tank, const Battle& battle) {
  Outcome outcome;
  const auto start = [&] {
    TutorialManager::Instance()->EndTutCampain();
    if (battle.behind) {
      Outfit::at(battle.level).on(tank.id, *battle.behind).wear();
    } else {
      shortcuts::chooseTank(tank.id);
      raiseTank(TankLevel);
    }
    for (DataBaseCharacter& row : CharacterManager::Instance()->dbCharacter->dataPlayer) {
      if (battle.without && row.resType.id == tank.id) row.skillInfor.at(*battle.without).requireLevel = TankLevel + 1;
    }
    LevelManager::Instance()->StartLevel(battle.level,
                                         battle.level == HopelessOnHard ? ELevelDiff::Hard : ELevelDiff::Easy);
  };
  // Some skills act whether they are open or not, so the one that is left out is also taken away.
  const auto play = [&, player = BattlePlayer()]() mutable {
    const auto unit = LevelManager::Instance()->currentLevel->player;
    if (unit && battle.without == 0u) unit->skillCf.clear();
    if (unit && battle.without == 1u) unit->specialSkillConfig.clear();
    if (unit && battle.without >= 2u) unit->autoSkillCf.at(*battle.without - 2)->object().hide();
    outcome.goldRate = DropResManager::Instance()->dropRateGold;
    player.play();
  };
  outcome.result = Fight{.start = start, .play = play, .seed = battle.seed, .pictures = battle.pictures}.run();
  return outcome;
}

// The same luck gives the same battle, so one that goes otherwise without a skill shows that the skill acts.
std::string idleSkills(const Tank& tank) {
  std::vector<std::size_t> idle(tank.skills);
  std::iota(idle.begin(), idle.end(), 0);
  for (const int level : {Hopeless, Levels.back(), HopelessMerged, HopelessOnHard}) {
    if (idle.empty()) break;
    const Outcome whole = fight(tank, {level});
    std::erase_if(idle, [&](std::size_t row) { return fight(tank, {.level = level, .without = row}) != whole; });
  }
  std::string text = idle.empty() ? "all skills act" : "NO SIGN OF SKILL";
  for (const std::size_t row : idle) text += " " + std::to_string(row);
  return text;
}

std::vector<int> levelsFor(const Tank& tank, const Arguments& given) {
  if (given.options.contains("at")) return {given.number("at", 0)};
  if (given.options.contains("behind")) return {61, 78, 95, 112, 129, 146, 163, 180, 197};
  const auto& levels = tank.rarity == ERarityUnit::Mix ? MergedLevels : Levels;
  return {levels.begin(), levels.end()};
}

void run(const Arguments& given) {
  const auto behind = given.options.contains("behind") ? std::optional(given.number("behind", 0)) : std::nullopt;
  std::map<ERarityUnit, std::vector<double>> times;
  for (const Tank& tank : allTanks()) {
    if (given.number("id", tank.id) != tank.id) continue;
    std::vector<Fight::Result> results;
    std::vector<double> seconds;
    for (const int level : levelsFor(tank, given)) {
      const std::string folder = given.text("pictures");
      for (int seed = 1; seed <= given.number(0, 3); ++seed) {
        results.push_back(fight(tank, {.level = level,
                                       .behind = behind,
                                       .seed = static_cast<std::uint64_t>(seed),
                                       .pictures = folder.empty() ? "" : engine::format("{0}/{1}", folder, level)})
                              .result);
        if (results.back().isWon) seconds.push_back(results.back().seconds);
      }
    }
    times[tank.rarity].push_back(median(seconds));
    const std::string skills = given.number("skills", !behind) ? idleSkills(tank) : "";
    std::printf("%2d %-14s %-7s %s  %s\n", tank.id, tank.name.c_str(), std::string(engine::nameOf(tank.rarity)).c_str(),
                summary(results).c_str(), skills.c_str());
    std::fflush(stdout);
  }
  for (const auto& [rarity, seconds] : times) {
    const auto [fastest, slowest] = std::ranges::minmax(seconds);
    std::printf("%-7s slowest : fastest = %.2f\n", std::string(engine::nameOf(rarity)).c_str(), slowest / fastest);
  }
}

const Command tanks("tanks", "[BATTLES] [--behind LEVELS [--at LEVEL]] [--id TANK] [--skills 0] [--pictures FOLDER]",
                    run);

}
