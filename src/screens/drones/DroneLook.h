#pragma once

#include <string>
#include <string_view>

class HoldStarUi;
struct DB_Drone;

// What all screens about drones show in the same way.
namespace DroneLook {

// The first five levels are stars of the first kind, the next five of the second.
void SetUpStar(HoldStarUi& row, int level);
// In the colour of the drone's rarity.
std::string Colored(const DB_Drone& drone, std::string_view text);
std::string Damage(const DB_Drone& drone, int level);
// The name of one of its hidden stats, and its size at a level, such as "4%".
std::string HiddenStatName(const DB_Drone& drone, std::size_t index);
std::string HiddenStat(const DB_Drone& drone, std::size_t index, int level);

}
