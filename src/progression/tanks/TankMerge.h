#pragma once

#include <optional>

#include "data/Receipt.h"

struct DataBaseCharacter;
struct DataUnit;

// Two tanks at the top level merge into a third. Both stay the player's, and begin again at their base level.
namespace TankMerge {

// A source that isn't ready, and the key of the text that says why.
struct Obstacle {
  std::string_view reason;
  const DataBaseCharacter* source = nullptr;
};
std::optional<Obstacle> FindObstacle(const DataBaseCharacter& target);
bool CanMerge(const DataUnit& tank);  // now, and the player can pay it

// Takes the gems, and makes the merged tank the current one. Nothing when it can't be done or has been done already.
std::optional<Receipt> Merge(const DataBaseCharacter& target, int priceMerge);

}
