// Lane battles of a program that plays a card whenever it can:
//
//   tune commander                                    the tanks of a player's second day against generated opponents
//   tune commander 10 --elo 2300 --streak 2           the same tanks in a high rank
//   tune commander 4 --level 60 --id 11 --rival 50    one tank alone against a rival of the server
//   tune commander 10 --like 50 --rival 52            with the tanks and the elo of one rival against another
//   tune commander 1 --pictures /tmp/lane
#include <cstdio>

#include "battle/lane/LevelCommander.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/CommanderTower.h"
#include "commander/BotFormation.h"
#include "data/GameManager.h"
#include "data/modes/CommanderDataManager.h"
#include "driver/Driver.h"
#include "driver/LanePlayer.h"
#include "driver/Shortcuts.h"
#include "engine/Text.h"
#include "server/Rivals.h"
#include "tune/Command.h"

namespace {

struct Outcome {
  bool isWon, hasTowerFallen;
};

DataUser rival(int number) {
  DataUser player = server::MakeRivals().at(static_cast<std::size_t>(number - 1));
  player.InitData();
  return player;
}

void imitate(const DataUser& player) {
  LanePlayer::field(*player.FormationPvP, player.AllUnit.front()->level);
  CommanderDataManager::Data().elo = player.eloPvP;
}

// The chosen tank is raised, the others come along as they were won.
void fitOut(const Arguments& given) {
  constexpr std::int16_t Kettlebug = 0, Pepperpot = 1, Hobnail = 3, Nettlehop = 6;
  const int level = given.number("level", 20);
  if (given.number("id", -1) >= 0) return LanePlayer::field({static_cast<std::int16_t>(given.number("id", 0))}, level);
  LanePlayer::field({Pepperpot, Hobnail, Nettlehop}, level / 2);
  LanePlayer::field({Kettlebug}, level);
  CommanderDataManager::Current().UpdateFormation({Kettlebug, Pepperpot, Hobnail, Nettlehop});
}

Outcome fight(const Arguments& given, int seed) {
  Driver driver({.scene = 1, .seed = static_cast<std::uint64_t>(seed)});
  shortcuts::skipTutorial();
  given.number("like", 0) > 0 ? imitate(rival(given.number("like", 0))) : fitOut(given);
  DataCommander& record = CommanderDataManager::Data();
  record.elo = given.number("elo", record.elo);
  record.winStreak = given.number("streak", 0);
  LevelCommander::Start(given.number("rival", 0) > 0 ? rival(given.number("rival", 0)) : BotFormation::Opponent(), 0);

  const auto lane = LevelManager::Instance()->currentLevel.as<LevelCommander>();
  const std::string pictures = given.text("pictures");
  LanePlayer player;
  for (int frame = 0; GameManager::Instance()->gameState != GameState::GAMEOVER; ++frame) {
    if (!pictures.empty() && frame % 180 == 0) driver.save(engine::format("{0}/{1:000}.png", pictures, frame / 60));
    player.play();
    driver.frame();
  }
  const float own = lane->allyTower->GetHealthPercentage(), other = lane->enemyTower->GetHealthPercentage();
  std::printf("%s  %3.0f s left  towers %3.0f : %3.0f  against %s\n", own > other ? "won " : "lost",
              lane->matchTimeLeft, 100 * own, 100 * other, lane->GetBattleLog(false).defenderFormation.c_str());
  std::fflush(stdout);
  return {own > other, lane->matchTimeLeft > 0};
}

void run(const Arguments& given) {
  const int battles = given.number(0, 10);
  int wins = 0, fallen = 0;
  for (int seed = 1; seed <= battles; ++seed) {
    const Outcome outcome = fight(given, seed);
    wins += outcome.isWon;
    fallen += outcome.hasTowerFallen;
  }
  std::printf("%d of %d won, %d ended before the clock\n", wins, battles, fallen);
}

const Command commander("commander",
                        "[BATTLES] [--elo N] [--streak N] [--level N] [--id TANK] [--like N] [--rival N] "
                        "[--pictures FOLDER]",
                        run);

}
