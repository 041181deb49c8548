/*
 * Plays single battles to be measured, and carries a player's equipment into and out of them.
 * Fight::run sets up a game, calls start once, then alternates play with a driver frame until the
 * battle ends or time runs out, and reads the result from the level. Outfits travel between the
 * game and outfits.json: ofNow takes one from the game, keepOutfits writes a list, at looks one up
 * by campaign level, and wear puts it on the player.
 */
#include "tune/Fight.h"

#include <cstdio>
#include <fstream>
#include <nlohmann/json.hpp>

#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ranks/SkillTreeManager.h"
#include "data/ranks/VipManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "driver/BattleEnd.h"
#include "driver/HastyDisk.h"
#include "driver/Shortcuts.h"
#include "engine/Dates.h"
#include "engine/Files.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "sdk/analytics/LogEndGame.h"

DESCRIBE(Outfit, void, level, tank, house, tree, vip)

namespace {

constexpr float Patience = 260;  // seconds; longer than any battle's clock
constexpr int FramesAPicture = 120;

EFactionUnit factionOf(const DataTypeResource& tank) {
  return DataManager::Instance()->dbCharacter().GetDatabaseCharacter(tank).faction;
}

std::filesystem::path outfitsFile() {
  // Found from the running program's own place, through Linux's /proc, so the working directory
  // doesn't matter.
  return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../tools/tune/outfits.json";
}

// With the stars that go with the level.
void setLevel(DataUnit& tank, int level) {
  tank.level = level;
  tank.levelEvolution = ConfigStats::ConvertLvToEvolution(level);
}

std::vector<Outfit> readOutfits() {
  std::ifstream file(outfitsFile());
  const std::string text(std::istreambuf_iterator<char>(file), {});
  std::vector<Outfit> outfits;
  for (const engine::Json& row : engine::parseJson(text, "outfits.json"))
    outfits.push_back(engine::fromJson<Outfit>(row));
  return outfits;
}

}

int goOnFrom(const std::filesystem::path& saved, Driver::Options& start) {
  std::filesystem::copy(saved, start.data, std::filesystem::copy_options::recursive);
  engine::Files::setDisk(std::make_shared<HastyDisk>());
  const int day = std::stoi(saved.filename());
  // The folder's name is the number of days to add to the clock: a folder named 40 starts 40 days
  // later.
  start.clock += day * engine::Millis::Day;
  return day;
}

Fight::Result Fight::run() const {
  Driver driver({.scene = 1, .seed = seed, .preferences = {{"cf_tutorial", 0}}});  // level 1 is not the opening
  BattleEnd end;
  start();

  const double begin = engine::Time::now();
  // Patience counts game time. A battle that outlasts it leaves isOver and isWon false, and
  // summary counts it as out of time.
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
  // The maximum avoids dividing by zero when the level has no enemies. Three beaten of four give
  // 0.75.
  result.beaten = static_cast<double>(levels.TotalEnemyKill) / std::max(1, levels.TotalEnemy);
  // Without a player's tank, health keeps its default of 0.
  if (const auto tank = levels.currentLevel->player)
    result.health = static_cast<double>(tank->CurrentHealth()) / tank->stats->health;
  return result;
}

void raiseTank(int level) {
  setLevel(*DataManager::Instance()->GetCurrentDataUnit(), level);
}

int tankLevelAt(int level) {
  return Outfit::at(level).tank.level;
}

Outfit Outfit::ofNow() {
  const DataManager& hub = *DataManager::Instance();
  const DataUnit& own = *hub.GetCurrentDataUnit();
  Outfit outfit{.level = hub.DbCampain->Level,
                .tank = own.Copy(),
                .tree = *SkillTreeManager::Instance()->data,
                .vip = VipManager::Instance()->dataVip->vip};
  for (const auto& [type, tank] : hub.AllDataTankOwn) {
    // The current tank is left out, as it is stored in tank already, and so are tanks of other
    // factions.
    if (type != own.type && factionOf(type) == factionOf(own.type))
      outfit.house.push_back({.type = type, .level = tank->level, .levelEvolution = tank->levelEvolution});
  }
  return outfit;
}

Outfit Outfit::at(int level) {
  // Read at the first call and kept, so a file that keepOutfits writes later in the same run isn't
  // noticed here.
  static const std::vector<Outfit> outfits = readOutfits();
  // Takes the last row that isn't above the level, which needs the file in rising order. With rows
  // for 1, 5 and 9, level 7 gets the row of 5 and level 20 that of 9. Below the first row, or with
  // no rows, it is a default Outfit.
  const auto next = std::ranges::find_if(outfits, [&](const Outfit& outfit) { return outfit.level > level; });
  return next == outfits.begin() ? Outfit() : *std::prev(next);
}

Outfit Outfit::on(int tankId, int levelsBehind) const {
  Outfit other = *this;
  other.tank.type.id = static_cast<std::int16_t>(tankId);
  // Never below 1: a tank of level 5 that is 7 levels behind gets level 1.
  setLevel(other.tank, std::max(1, tank.level - levelsBehind));
  // The house keeps its levels and only changes its types, to those of the new tank's faction in
  // the order of the database. If the faction has fewer other tanks than the house has places, the
  // places left over are erased.
  auto place = other.house.begin();
  for (const DataBaseCharacter& row : DataManager::Instance()->dbCharacter().dataPlayer) {
    const bool isOfTheHouse = row.resType != other.tank.type && row.faction == factionOf(other.tank.type);
    if (isOfTheHouse && place != other.house.end()) (place++)->type = row.resType;
  }
  other.house.erase(place, other.house.end());
  return other;
}

void Outfit::wear() const {
  // The tank has to be chosen first, because the next assignment overwrites whichever unit is then
  // the current one.
  shortcuts::chooseTank(tank.type.id);
  *DataManager::Instance()->GetCurrentDataUnit() = tank.Copy();
  *SkillTreeManager::Instance()->data = tree;
  VipManager::Instance()->dataVip->vip = vip;

  // With an empty house, no other tanks are saved and the faction's slots aren't touched here.
  if (house.empty()) return;
  for (const DataUnit& other : house) DataManager::Instance()->SaveDataTank(std::make_shared<DataUnit>(other));
  CharacterManager& characters = *CharacterManager::Instance();
  characters.checkOpenSlot();
  if (DataFaction* const open = characters.GetDataFaction(factionOf(tank.type))) open->slot.front() = tank.type.id;
}

void keepOutfits(const std::vector<Outfit>& outfits) {
  std::ofstream file(outfitsFile());
  for (const Outfit& outfit : outfits)
    file << (&outfit == &outfits.front() ? "[\n" : ",\n") << engine::toJsonText(outfit);
  file << "\n]\n";
}

// Takes its own copy to sort. For an even number of values it returns the upper of the middle two,
// so 1, 2, 3 and 4 give 3.
double median(std::vector<double> values) {
  if (values.empty()) return 0;
  std::ranges::sort(values);
  return values[values.size() / 2];
}

std::string summary(const std::vector<Fight::Result>& results) {
  std::vector<double> seconds, health, enemies;
  int late = 0;
  for (const Fight::Result& result : results) {
    // Counts battles that never reached an end together with those that the level itself ended by
    // its clock.
    late += !result.isOver || result.reason == LogEndGame::TimeOut;
    if (!result.isWon) {
      enemies.push_back(result.enemies);
      continue;
    }
    // Time and health come from won battles alone, so the size of seconds is also the number of
    // wins. Lost battles only add to enemies.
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
