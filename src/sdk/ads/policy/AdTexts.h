#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Numbers.h"

// The small forms that the texts of the ad policy share.
namespace adtext {

// "3,x,4" is 3 and 4.
std::vector<int> ids(std::string_view text);
// "3,4,"
std::string listed(const std::vector<int>& ids, std::string_view pattern = "{0},");

// "cir:3#re:0,10": the ring of networks, which take turns, and the tail, which is tried after them. A list whose part
// is missing stays as it is.
void readOrder(std::string_view text, std::vector<int>& ring, std::vector<int>& tail);

// Each field that is a number takes the place of its default.
template <std::size_t Count>
std::array<int, Count> numbersOr(const std::vector<std::string>& fields, std::array<int, Count> numbers) {
  for (std::size_t i = 0; i < std::min(Count, fields.size()); ++i) {
    numbers[i] = engine::readWhole(fields[i]).value_or(numbers[i]);
  }
  return numbers;
}
// What a plugin is told about its native ads that cover the screen. Nothing for a text of fewer than five fields.
std::optional<std::array<int, 6>> nativeFullSettings(std::string_view text);

// With the prefix, unless it has it already.
std::string prefixed(std::string_view prefix, std::string_view name);

}
