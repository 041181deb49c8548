#pragma once

#include "records/DataResource.h"

namespace engine {
class Random;
}

struct DiceRoll {
  int pips = 0;
  int from = 0, to = 0;             // tiles
  bool hasTilePrize = false;        // on the tile where it ends
  std::vector<DataResource> gifts;  // of that tile, then of the round if the roll completes one
};

// The rules of the ring of tiles around which the die moves the player's tank.
namespace DiceBoard {

// Moves the tank on a ring of so many tiles, and saves where it stands and how many rounds it has made.
DiceRoll Move(int pips, int tiles);
// The same by a throw of the die.
DiceRoll Roll(engine::Random& luck, int tiles);
// For the first round that is completed, the second, and so on.
std::vector<DataResource> RoundReward(int round);

}
