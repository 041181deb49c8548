// Lane battles of a program that plays a card whenever it can:
//
//   tune commander                                    the tanks of a player's second day against generated opponents
//   tune commander 10 --elo 2300 --streak 2           the same tanks in a high rank
//   tune commander 4 --level 60 --id 11 --rival 50    one tank alone against a rival of the server
//   tune commander 1 --pictures /tmp/lane
#include <cstdio>

#include "battle/lane/LevelCommander.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/CommanderTower.h"
#include "commander/BotFormation.h"
#include "commander/CommanderDataManager.h"
#include "driver/Driver.h"
#include "driver/LanePlayer.h"
#include "driver/Shortcuts.h"
#include "engine/Text.h"
#include "framework/GameManager.h"
#include "server/Rivals.h"
#include "tune/Command.h"

namespace {

// The chosen tank is raised, the others come along as they were won.
void fitOut(const Arguments& given) {
  constexpr std::int16_t Kettlebug = 0, Pepperpot = 1, Hobnail = 3, Nettlehop = 6;
  const int level = given.number("level", 20);
  if (given.number("id", -1) >= 0) return LanePlayer::field({static_cast<std::int16_t>(given.number("id", 0))}, level);
  LanePlayer::field({Pepperpot, Hobnail, Nettlehop}, level / 2);
  LanePlayer::field({Kettlebug}, level);
  CommanderDataManager::Current().UpdateFormation({Kettlebug, Pepperpot, Hobnail, Nettlehop});
}

bool fight(const Arguments& given, int seed) {
  Driver driver({.scene = 1, .seed = static_cast<std::uint64_t>(seed)});
  shortcuts::skipTutorial();
  fitOut(given);
  DataCommander& record = CommanderDataManager::Data();
  record.elo = given.number("elo", record.elo);
  record.winStreak = given.number("streak", 0);
  const int rival = given.number("rival", 0);
  LevelCommander::Start(
      rival > 0 ? server::MakeRivals().at(static_cast<std::size_t>(rival - 1)) : BotFormation::Opponent(), 0);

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
  return own > other;
}

void run(const Arguments& given) {
  const int battles = given.number(0, 10);
  int wins = 0;
  for (int seed = 1; seed <= battles; ++seed) wins += fight(given, seed);
  std::printf("%d of %d won\n", wins, battles);
}

const Command commander("commander",
                        "[BATTLES] [--elo N] [--streak N] [--level N] [--id TANK] [--rival N] [--pictures FOLDER]",
                        run);

}
