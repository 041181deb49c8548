#pragma once

#include <map>
#include <string>

// All that the player has, as paths with their values, so that two moments can be compared line by line.
using Account = std::map<std::string, std::string>;

Account accountNow();
