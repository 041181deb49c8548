#pragma once

#include <string>
#include <vector>

// Nicknames for generated opponents.
class RandomNameGenerator {
 public:
  static const std::vector<std::string>& names();
  static std::string GetRandomName();
};
