// Lane battles of a program that plays a card whenever it can:
//
//   tune commander                                    the tanks of a player's second day against generated opponents
//   tune commander 10 --elo 2300 --streak 2           the same tanks in a high rank
//   tune commander 4 --level 60 --id 11 --rival 50    one tank alone against a rival of the server, at his elo
//   tune commander 10 --like 50 --rival 52            with the tanks and the elo of one rival against another
//   tune commander 10 --from /tmp/days/40 --best 1    the strongest of the tanks that `tune month --saves` kept, alone
//   tune commander 1 --pictures /tmp/lane
//   tune lane 200 --level 35                          what each tank is worth in a formation of five, among equals
#include <cstdio>
#include <numeric>
#include <ranges>

#include "battle/lane/LevelCommander.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/CommanderTower.h"
#include "commander/BotFormation.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "driver/Driver.h"
#include "driver/LanePlayer.h"
#include "driver/Shortcuts.h"
#include "engine/At.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "framework/MasterHelper.h"
#include "server/Rivals.h"
#include "tune/Command.h"
#include "tune/Fight.h"

namespace {

struct Outcome {
  float own, other;  // what is left of the towers, in percent
  bool hasTowerFallen;

  bool isWon() const { return own > other; }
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

void fieldStrongest(int count) {
  const DataManager& hub = *DataManager::Instance();
  std::multimap<int, std::int16_t, std::greater<>> byPower;
  for (const auto& [type, tank] : hub.AllDataTankOwn) {
    if (hub.dbCharacter().GetDatabaseCharacter(type).mix == 0)
      byPower.emplace(ConfigStats::GetPower(ConfigStats::GetUnitStats(*tank)), type.id);
  }
  std::vector<std::int16_t> formation;
  for (const auto& [power, id] : byPower | std::views::take(count)) formation.push_back(id);
  CommanderDataManager::Current().UpdateFormation(formation);
}

Outcome fight(Driver& driver, const DataUser& opponent, const std::string& pictures = "") {
  LevelCommander::Start(opponent, 0);
  const auto lane = LevelManager::Instance()->currentLevel.as<LevelCommander>();
  LanePlayer player;
  for (int frame = 0; GameManager::Instance()->gameState != GameState::GAMEOVER; ++frame) {
    if (!pictures.empty() && frame % 180 == 0) driver.save(engine::format("{0}/{1:000}.png", pictures, frame / 60));
    player.play();
    driver.frame();
  }
  const float own = 100 * lane->allyTower->GetHealthPercentage(), other = 100 * lane->enemyTower->GetHealthPercentage();
  std::printf("%s  %3.0f s left  towers %3.0f : %3.0f  against %s\n", own > other ? "won " : "lost",
              lane->matchTimeLeft, own, other, lane->GetBattleLog(false).defenderFormation.c_str());
  std::fflush(stdout);
  return {own, other, lane->matchTimeLeft > 0};
}

Outcome fight(const Arguments& given, int seed) {
  const TemporaryFolder files;
  Driver::Options start{.scene = 1, .data = files.path(), .seed = static_cast<std::uint64_t>(seed)};
  const std::string saved = given.text("from");
  if (!saved.empty()) goOnFrom(saved, start);
  Driver driver(start);
  shortcuts::skipTutorial();
  if (!saved.empty()) {
    fieldStrongest(given.number("best", ConfigStats::cfMaxChooseCardTank));
  } else {
    given.number("like", 0) > 0 ? imitate(rival(given.number("like", 0))) : fitOut(given);
  }
  DataCommander& record = CommanderDataManager::Data();
  record.winStreak = given.number("streak", 0);
  if (given.number("rival", 0) == 0) {
    record.elo = given.number("elo", record.elo);
    return fight(driver, BotFormation::Opponent(), given.text("pictures"));
  }
  const DataUser opponent = rival(given.number("rival", 0));
  record.elo = given.number("elo", opponent.eloPvP);
  return fight(driver, opponent, given.text("pictures"));
}

void run(const Arguments& given) {
  const int battles = given.number(0, 10);
  int wins = 0, fallen = 0;
  for (int seed = 1; seed <= battles; ++seed) {
    const Outcome outcome = fight(given, seed);
    wins += outcome.isWon();
    fallen += outcome.hasTowerFallen;
  }
  std::printf("%d of %d won, %d ended before the clock\n", wins, battles, fallen);
}

// Where rivals have tanks of this level.
int eloAt(int level) {
  int elo = 0;
  for (DataUser& player : server::MakeRivals()) {
    if (player.InitData() && player.AllUnit.front()->level <= level) elo = player.eloPvP;
  }
  return elo;
}

DataUser opponentWith(const std::vector<std::int16_t>& formation, int level) {
  std::vector<DataUnit> tanks;
  for (const std::int16_t id : formation)
    tanks.push_back(LevelCommanderTankInfor::AtLevel({RES_type::Char_Player, id}, level).Unit());
  return {.userId = "other",
          .allUnit = MasterHelper::JsonSerializeObject(tanks),
          .formationPvP = MasterHelper::JsonSerializeObject(formation),
          .eloPvP = eloAt(level)};
}

// Five tanks drawn by lot meet five others, once from either side, as the player's has the better start. What a tank is
// worth is how far its side leads in the end.
void weigh(const Arguments& given) {
  constexpr int Side = ConfigStats::cfMaxChooseCardTank;
  std::map<std::string, std::vector<float>> leads;
  for (int seed = 0; seed < given.number(0, 200); ++seed) {
    Driver driver({.scene = 1, .seed = static_cast<std::uint64_t>(seed)});
    shortcuts::skipTutorial();
    const DataManager& hub = *DataManager::Instance();
    std::vector<std::int16_t> ids;
    for (const DataBaseCharacter& tank : hub.dbCharacter().dataPlayer) {
      if (tank.mix == 0) ids.push_back(tank.resType.id);
    }
    engine::Random(static_cast<std::uint64_t>(seed / 2)).shuffle(ids);
    ids.resize(2 * Side);
    if (seed % 2 == 1) std::ranges::rotate(ids, ids.begin() + Side);
    const int level = given.number("level", 35);
    const DataUser opponent = opponentWith({ids.begin() + Side, ids.end()}, level);
    LanePlayer::field({ids.begin(), ids.begin() + Side}, level);
    CommanderDataManager::Data().elo = opponent.eloPvP;
    const Outcome outcome = fight(driver, opponent);
    for (int i = 0; i < 2 * Side; ++i) {
      const float lead = outcome.own - outcome.other;
      leads[hub.GetName({RES_type::Char_Player, engine::at(ids, i)})].push_back(i < Side ? lead : -lead);
    }
  }
  for (const auto& [name, all] : leads) {
    const float sum = std::accumulate(all.begin(), all.end(), 0.f);
    std::printf("%-14s %+4.0f  in %zu battles\n", name.c_str(), sum / static_cast<float>(all.size()), all.size());
  }
}

const Command lane("lane", "[BATTLES] [--level N]", weigh);

const Command commander("commander",
                        "[BATTLES] [--elo N] [--streak N] [--level N] [--id TANK] [--like N] [--rival N] "
                        "[--from SAVED] [--best N] [--pictures FOLDER]",
                        run);

}
