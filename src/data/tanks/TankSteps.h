#pragma once

#include <vector>

#include "records/DataResource.h"

struct DataBaseCharacter;
struct DataUnit;

// What can be done next with a tank. The button that does it and the red dot that leads there ask the same questions.
namespace TankSteps {

// For one of the player's.
enum class Growth { Upgrade, Evolution, Merge, AtTop };
Growth Next(const DataUnit& tank);
// Of the next upgrade or evolution. An evolution takes the tank's own cards first, then those that serve any tank.
std::vector<DataResource> Price(const DataUnit& tank);
bool CanGrow(const DataUnit& tank);  // by an upgrade or an evolution, which the player can pay

// For all others.
enum class Unlock { Gems, Cards, Ads, Merge, Elsewhere };
Unlock WayTo(const DataBaseCharacter& tank);
bool CanUnlock(const DataBaseCharacter& tank);  // the player has the gems or the cards

bool HasStoryGift(const DataBaseCharacter& tank);

}
