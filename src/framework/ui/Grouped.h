#pragma once

#include <cstdint>
#include <string>

// A count in groups of three digits, as the player's language writes it: "9999", "123,456" or "123.456".
std::string Grouped(std::int64_t number);
