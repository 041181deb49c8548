#pragma once

#include <cstdint>
#include <string>

class UIBase;

// What the result screens of the side modes have in common.
namespace ResultScreen {

// Asks for an interstitial once the player has had two seconds to look, unless he has left by then.
void ShowFullLater(UIBase& screen, std::string placement, int level);
// How long a fight took, in green: "01:15".
std::string FightTime(std::int64_t milliseconds);

}
