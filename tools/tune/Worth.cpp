// What the special, the drone, the faction, the skill tree and the items are worth to the usual player: the same
// battles with all of them, and without each.
//
//   tune worth                           three battles on each of nine levels
//   tune worth 6 --id 4 --behind 10      six, with another tank, which is ten levels behind his
#include <cstdio>

#include "battle/levels/LevelManager.h"
#include "driver/BattlePlayer.h"
#include "progression/TutorialManager.h"
#include "tune/Command.h"
#include "tune/Fight.h"

ENUM(Belonging, Nothing, Special, Drone, Faction, Tree, Items)

namespace {

constexpr std::array Levels{61, 78, 95, 112, 129, 146, 163, 180, 197};

Fight::Result fight(int level, int seed, Belonging without, const Arguments& given) {
  const auto start = [&] {
    TutorialManager::Instance()->EndTutCampain();
    Outfit outfit = Outfit::at(level).on(given.number("id", 0), given.number("behind", 0));
    if (without == Belonging::Drone) outfit.tank.drones.clear();
    if (without == Belonging::Tree) outfit.tree = {};
    if (without == Belonging::Items) outfit.tank.ListItem.clear();
    if (without == Belonging::Faction) outfit.house.clear();
    outfit.wear();
    LevelManager::Instance()->StartLevel(level, ELevelDiff::Easy);
  };
  BattlePlayer player;
  player.habits.usesSpecial = without != Belonging::Special;
  const auto play = [player]() mutable { player.play(); };
  return Fight{.start = start, .play = play, .seed = static_cast<std::uint64_t>(seed)}.run();
}

void run(const Arguments& given) {
  for (const Belonging without : engine::allOf<Belonging>()) {
    std::vector<Fight::Result> results;
    for (const int level : Levels) {
      for (int seed = 1; seed <= given.number(0, 3); ++seed) results.push_back(fight(level, seed, without, given));
    }
    std::printf("without %-8s %s\n", std::string(engine::nameOf(without)).c_str(), summary(results).c_str());
    std::fflush(stdout);
  }
}

const Command worth("worth", "[BATTLES] [--id TANK] [--behind LEVELS]", run);

}
