// Levels of the campaign, with the tank that an eager player has by then:
//
//   tune 1 12                          levels 1 to 12, ten battles each, played with simple sense
//   tune 12 12 20 --tank 5             level 12, twenty battles, with a tank of level 5
//   tune 1 3 --clumsy Holds            played by a beginner, who also meets the hints of level 1
//   tune 40 40 1 --pictures /tmp/40    one battle, to be looked at
#include <cstdio>

#include "battle/levels/LevelManager.h"
#include "data/TutorialManager.h"
#include "driver/BattlePlayer.h"
#include "driver/ClumsyPlayer.h"
#include "tune/Command.h"
#include "tune/Fight.h"

namespace {

Fight::Result fight(int level, int tankLevel, std::uint64_t seed, const Arguments& given) {
  const std::optional<Clumsiness> clumsiness = engine::fromName<Clumsiness>(given.text("clumsy"));
  const auto start = [&] {
    if (!clumsiness || level > 1) TutorialManager::Instance()->EndTutCampain();
    raiseTank(tankLevel);
    LevelManager::Instance()->StartLevel(level, ELevelDiff::Easy);
  };
  std::function<void()> play = [player = BattlePlayer()]() mutable { player.play(); };
  if (clumsiness) play = [player = ClumsyPlayer(*clumsiness, seed)]() mutable { player.play(); };
  return Fight{.start = start, .play = play, .seed = seed, .pictures = given.text("pictures")}.run();
}

void run(const Arguments& given) {
  const int first = given.number(0, 1), firstSeed = given.number("seed", 1);
  for (int level = first; level <= given.number(1, first); ++level) {
    const int tankLevel = given.number("tank", tankLevelAt(level));
    std::vector<Fight::Result> results;
    for (int battle = 0; battle < given.number(2, 10); ++battle)
      results.push_back(fight(level, tankLevel, static_cast<std::uint64_t>(firstSeed + battle), given));
    std::printf("level %3d  tank %3d  %s\n", level, tankLevel, summary(results).c_str());
    std::fflush(stdout);
  }
}

const Command campaign("campaign",
                       "FIRST [LAST [BATTLES]] [--tank LEVEL] [--clumsy Holds|Bursts|Raised] [--seed N] "
                       "[--pictures FOLDER]",
                       run);

}
