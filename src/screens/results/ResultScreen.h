#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "records/DataResource.h"

class UIBase;

// What the result screens of battles have in common.
namespace ResultScreen {

// What has been collected in the battle so far, with the reward added to it: gold to gold, books to books.
std::vector<DataResource> WithLoot(const std::vector<DataResource>& reward);
// Asks for an interstitial once the player has had two seconds to look, unless he has left by then.
void ShowFullLater(UIBase& screen, std::string placement, int level);
// How long a fight took, in green: "01:15".
std::string FightTime(std::int64_t milliseconds);

}
