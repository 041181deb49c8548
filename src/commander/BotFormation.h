#pragma once

#include "commander/LevelCommanderTankInfor.h"
#include "records/saved/DataUser.h"

// What a generated opponent is and has. His strength follows the player's rank, tanks and streak.
namespace BotFormation {

using Cards = std::vector<LevelCommanderTankInfor>;

// Somebody of the player's own rank, with his tanks. No server has written down his formation, which is how a battle
// knows him for a bot.
DataUser Opponent();
// Five different tanks, whose levels add up to those of the player's, and a seventh more for each win in a row.
Cards Deal();
// What one of his tanks wears: nothing, until the player has a high elo and wins.
std::vector<DataItemRef> DrawItems();

// Two ways to hand out levels.
void FillInOrder(Cards& cards, int budget);
void Spread(Cards& cards, int budget);

}
