// A free player's evenings, from the first start on, through the real screens and battles:
//
//   tune month 90                         a line a day
//   tune month 3 --seed 2 --diary 1       other luck and another first day, and all that he does
//   tune month 90 --keep 1                makes him the usual player of all other commands
//   tune month 90 --saves /tmp/days       keeps his files after each evening, and
//   tune month 30 --from /tmp/days/21     goes on from there, with other prices, say
//   tune month 30 --picture /tmp/end.png  what he saw when he got stuck
//
// A line tells how far he has come, how many new levels he has won, how often he has fought on old ones for a star or
// for gold alone, what he has, and whom, where and with what he has fought for the first time.
#include <cstdio>

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "driver/evening/FreePlayer.h"
#include "engine/Files.h"
#include "engine/Text.h"
#include "progression/drones/DroneManager.h"
#include "records/Name.h"
#include "tune/Command.h"
#include "tune/Fight.h"

namespace {

namespace fs = std::filesystem;

constexpr int LevelsOfALand = 4 * ConfigStats::LEVEL_IN_CHAPTER;

// All that gathers while nothing takes it.
std::string balances() {
  using enum RES_type;
  constexpr std::tuple<const char*, RES_type, int> Kinds[] = {{"gold", Gold, 1},
                                                              {"gems", Gem, 1},
                                                              {"cards", Evolution, 1},
                                                              {"books", BookUpgradeItem, 6},
                                                              {"crystals", Crystal, 2},
                                                              {"pebbles", RockDrone, 2},
                                                              {"coins", CommanderCurrency, 1},
                                                              {"boosters", Booster, 4}};
  std::string text;
  for (const auto& [name, kind, ids] : Kinds) {
    int sum = 0;
    for (std::int16_t id = 0; id < ids; ++id) sum += DataManager::Instance()->GetRes(kind, id);
    text += engine::format(" {0} {1}", sum, name);
  }
  return text;
}

// The names that `known` doesn't have yet, which are added to it.
std::string news(std::set<std::string>& known, const std::set<std::string>& now) {
  std::string text;
  for (const std::string& name : now) {
    if (known.insert(name).second) text += " " + name;
  }
  return text.empty() ? "" : "  new:" + text;
}

void keepFiles(const fs::path& folder) {
  engine::Files::close();  // waits for what is still being written
  fs::create_directories(folder);
  for (const auto& entry : fs::recursive_directory_iterator(engine::Files::folder())) {
    const fs::path copy = folder / fs::relative(entry.path(), engine::Files::folder());
    std::error_code isGone;  // a file that was only written to be renamed
    entry.is_directory() ? fs::create_directories(copy) : fs::copy_file(entry.path(), copy, isGone);
  }
}

void play(FreePlayer& player, int first, const Arguments& given) {
  std::set<std::string> known;
  std::vector<Outfit> outfits;
  player.setsOut = [&] {
    // His outfit is written down whenever he has come a thirtieth further, since he grows fastest at first.
    const int last = outfits.empty() ? 0 : outfits.back().level;
    if (player.campaignLevel() > last + last / 30) outfits.push_back(Outfit::ofNow());
  };
  for (int day = first; day <= given.number(0, 30); ++day) {
    const int before = day > first ? player.campaignLevel() : 1;
    if (day > first) player.sleep();
    player.playAnEvening();
    const DataManager& hub = *DataManager::Instance();
    std::set<std::string> met = player.met;
    for (const auto& [type, tank] : hub.AllDataTankOwn) met.insert("*" + hub.GetName(type) + "*");
    for (const auto& drone : DroneManager::Instance()->dataSystemDrone->droneOwner)
      met.insert("*" + DroneManager::Instance()->ReturnDBDrone(drone->id)->name + "*");
    met.insert(
        std::string(Name::namesChapter.at(static_cast<std::size_t>(player.campaignLevel() - 1) / LevelsOfALand)));
    std::printf("day %2d  level %3d  +%2d  stars %2d  again %2d  tank %3d  power %6d  %2zu tanks  elo %4d %s%s\n", day,
                player.campaignLevel(), player.campaignLevel() - before, player.stars, player.replays,
                player.tankLevel(), hub.GetCurrentPower(), hub.AllDataTankOwn.size(), CommanderDataManager::Data().elo,
                balances().c_str(), news(known, met).c_str());
    std::fflush(stdout);
    if (given.number("keep", 0) != 0) keepOutfits(outfits);
    if (const fs::path saves = given.text("saves"); !saves.empty()) keepFiles(saves / std::to_string(day));
  }
}

void run(const Arguments& given) {
  Driver::Options start = FreePlayer::firstStart(static_cast<std::uint64_t>(given.number("seed", 1)));
  const TemporaryFolder files;
  int day = 1;
  if (const fs::path saved = given.text("from"); !saved.empty()) {
    start.data = files.path();
    day += goOnFrom(saved, start);
  }
  Driver driver(start);
  FreePlayer player(driver);
  if (given.number("diary", 0) != 0)
    player.diary = [](const std::string& line) { std::printf("  %s\n", line.c_str()); };
  try {
    play(player, day, given);
  } catch (const CantDo&) {
    if (!given.text("picture").empty()) driver.save(given.text("picture"));
    throw;
  }
}

const Command month("month", "DAYS [--seed N] [--diary 1] [--keep 1] [--saves FOLDER] [--from SAVED] [--picture FILE]",
                    run);

}
