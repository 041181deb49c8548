#pragma once

#include <cstdint>
#include <string>

// How much of a goal is reached: "3/5". Whoever has done more than it asks sees how much: "9/5".
std::string Reached(std::int64_t done, std::int64_t goal);

// Numbers with decimals as the player's language writes them: "1.5%" or "1,5%".
std::string WithDecimals(std::string numbers);
