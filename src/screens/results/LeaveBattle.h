#pragma once

#include "records/enums/Battle.h"
#include "records/enums/Screens.h"

// The way out of every battle: closes all screens, clears the battle, and shows a page with the music of the menus.
void LeaveBattle(UIName page = UIName::Main);
// Leaves for home, with the page of a mode open above it.
void LeaveBattleFor(GameMode mode);
