#pragma once

#include <vector>

#include "records/DataResource.h"

struct DataBaseCharacter;
struct DataUnit;

// What can be done next with a tank. The button that does it and the red dot that leads there ask the same questions.
namespace TankSteps {

// How a tank of the player's goes on.
enum class Growth { Upgrade, Evolution, Merge, AtTop };
Growth Next(const DataUnit& tank);
// What the next upgrade or evolution costs. An evolution takes the tank's own cards first, then those that serve any
// tank.
std::vector<DataResource> Price(const DataUnit& tank);
bool CanGrow(const DataUnit& tank);  // by an upgrade or an evolution, which the player can pay

// How a tank that he doesn't have is won.
enum class Unlock { Gems, Cards, Ads, Merge, Elsewhere };
Unlock WayTo(const DataBaseCharacter& tank);
bool CanUnlock(const DataBaseCharacter& tank);  // the player has the gems or the cards

// How many of its cards it asks for next: to become the player's, or for another star. 0 when they are of no use now.
int CardsAsked(const DataUnit& tank);
// How many of the player's cards can pay for its next star: its own, and those that serve any tank.
int CardsHeld(const DataUnit& tank);

bool HasStoryGift(const DataBaseCharacter& tank);

}
