#pragma once

#include "records/enums/Battle.h"
#include "records/enums/Screens.h"

// Closes all screens, clears the battle that has ended, and shows a page.
void LeaveBattle(UIName page = UIName::Main);
// The same for the tab of a mode, over home.
void LeaveBattleFor(GameMode mode);
