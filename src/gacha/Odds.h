#pragma once

#include <optional>
#include <span>

// How the games of luck ask chance. They all draw from the shared random source, which a test seeds.
namespace Odds {

// From 0 to 1; both ends can come.
float Roll();
// One of so many places, each as likely as the others.
int AnyOf(int count);
// The first place at which the sum of the shares passes a roll; nothing when the roll is beyond them all.
std::optional<int> Pick(std::span<const float> shares);

}
