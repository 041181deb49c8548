// What each tank's weapons do at the level at which every skill is open, and what the tank bears:
//
//   tune weapons              all tanks
//   tune weapons 4 14         these tanks
//
// Damage is told in hits of a plain common tank a second, to an enemy at 10, 18 and 30 units and to three that queue;
// what the tank bears in such a tank's healths.
#include <cstdio>

#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "driver/Driver.h"
#include "driver/ProvingGround.h"
#include "progression/drones/DroneManager.h"
#include "tune/Command.h"

namespace {

void run(const Arguments& given) {
  Driver driver({.scene = 1, .preferences = {{"cf_tutorial", 0}}});
  Stats plain;
  for (const DataBaseCharacter& row : DataManager::Instance()->dbCharacter().dataPlayer) {
    const std::int16_t id = row.resType.id;
    ProvingGround::open(driver, {.tank = id});
    if (id == 0) plain = *LevelManager::Instance()->currentLevel->player->stats;
    if (!given.numbers.empty() && !std::ranges::count(given.numbers, id)) continue;
    std::printf("%2d %-14s", id, row.name.c_str());
    using enum ProvingGround::Weapon;
    for (const auto& [name, weapon] :
         {std::pair{"gun", Gun}, {"special", Special}, {"automatic", Automatic}, {"all", All}}) {
      std::printf("  %s", name);
      for (const std::vector<float>& distances : ProvingGround::Distances)
        std::printf(" %4.2f", ProvingGround::open(driver, {.tank = id}).shoot(distances, weapon).damage / plain.damage);
    }
    std::printf("  bears %4.2f\n", ProvingGround::open(driver, {.tank = id}).endure().borne / plain.health);
    std::fflush(stdout);
  }
  for (const DB_Drone& drone : DroneManager::Instance()->dbDrone->db_Drones) {
    std::printf("%d %-14s", drone.id, drone.name.c_str());
    const auto owned = std::make_shared<DataDrone>(DataDrone{.id = drone.id, .lv = 3});
    for (const std::vector<float>& distances : ProvingGround::Distances) {
      const ProvingGround::Fire fire =
          ProvingGround::open(driver, {.tank = 0, .drones = {owned}}).shoot(distances, ProvingGround::None);
      std::printf(" %4.2f", fire.damage / plain.damage);
    }
    std::printf("\n");
  }
}

const Command weapons("weapons", "[TANK...]", run);

}
