#pragma once

#include <cstdint>
#include <string>

// A count in groups of three digits, as the player's language writes it: "9999", "123,456" or "123.456".
std::string Grouped(std::int64_t number);
// How much of a goal is reached: "3/5". Whoever has done more than it asks sees how much: "9/5".
std::string Reached(std::int64_t done, std::int64_t goal);

// Numbers with decimals as the player's language writes them: "1.5%" or "1,5%". Where a point stands between thousands,
// 1.064 would read as more than a thousand.
std::string WithDecimals(std::string numbers);
