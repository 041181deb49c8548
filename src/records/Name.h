#pragma once

#include <array>
#include <string_view>

// Fixed lists of names.
struct Name {
  static const std::array<std::string_view, 124> namesChapter;  // places of the campaign, each for four chapters
  static const std::array<std::string_view, 200> namesUser;     // given names
  static const std::array<std::string_view, 251> countries;     // codes of regions
};
