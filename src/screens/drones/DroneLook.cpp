/*
 * Turns a drone's record and level into the stars and texts that its screens share, taking colour,
 * damage and hidden stats from DroneManager.
 */
#include "screens/drones/DroneLook.h"

#include "framework/ui/MutilLanguage.h"
#include "framework/ui/NumberText.h"
#include "progression/drones/DroneManager.h"
#include "widgets/stats/HoldStarUi.h"

void DroneLook::SetUpStar(HoldStarUi& row, int level) {
  constexpr int OfAKind = 5;
  // Level 5 still gives five stars of kind 0, while level 7 gives 7 - 5 = 2 stars of kind 1.
  const bool isSecondKind = level > OfAKind;
  row.InitStar(isSecondKind ? level - OfAKind : level, true, isSecondKind ? 1 : 0);
}

std::string DroneLook::Colored(const DB_Drone& drone, std::string_view text) {
  return engine::format("<color={0}>{1}</color>", DroneManager::Instance()->ReturnColor(drone.id), text);
}

std::string DroneLook::Damage(const DB_Drone& drone, int level) {
  return std::to_string(DroneManager::ReturnDamageDrone(drone, level));
}

std::string DroneLook::HiddenStatName(const DB_Drone& drone, std::size_t index) {
  return MutilLanguage::getStringWithKey(drone.hiddenStats.at(index)->keyDes, StateCapText::None, FormatText::F_String);
}

std::string DroneLook::HiddenStat(const DB_Drone& drone, std::size_t index, int level) {
  const float value = DroneManager::Instance()->ReturnValueHiddenStats(drone.id, level, index);
  // The value is a fraction, so 0.04 is multiplied to 4 before the percent sign is added.
  return WithDecimals(engine::format("{0:.##}%", value * 100));
}
