#pragma once

#include <vector>

#include "framework/MGTime.h"
#include "records/DataTypeResource.h"
#include "records/enums/Battle.h"
#include "records/enums/Units.h"

struct ETowerTypeExtension {
  static bool IsCompatibleWithTower(EFactionUnit factionUnit, ETowerType towerType);
};

// Who may climb a tower of trials, and when.
namespace Towers {

bool IsOpenOn(ETowerType tower, MGTime::DayOfWeek day);
bool IsModeOpen(ETowerType tower);  // today, by the calendar on the player's wall
// The player's tanks that may enter it, in the order in which he got them.
std::vector<DataTypeResource> TanksFor(ETowerType tower);

}
