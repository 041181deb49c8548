#pragma once

#include <vector>

#include "gacha/SlotMachineCtrl.h"

// Which lines win on the event's slot machine. A winning line lights up; the reward goes by the MinigameConfig.
namespace DataSlotMachineCtrl {

// The symbol of each line that wins.
std::vector<int> WinningSymbols(const SlotMachineCtrl::Grid& grid);

}
