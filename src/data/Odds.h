#pragma once

#include <optional>
#include <span>

#include "engine/Random.h"

// How the games of luck ask chance. Each rule that decides a prize is handed its source, `luck`, and draws from no
// other; the screens hand in the engine's shared one.
namespace Odds {

// From 0 to 1; both ends can come.
float Roll(engine::Random& luck);
// The first place at which the sum of the shares passes a roll; nothing when the roll is beyond them all.
std::optional<int> Pick(engine::Random& luck, std::span<const float> shares);

}
