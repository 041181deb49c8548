#pragma once

#include <array>
#include <string_view>

// Places that the campaign goes through, each for four chapters.
struct Name {
  static const std::array<std::string_view, 124> namesChapter;
};
