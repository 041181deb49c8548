#pragma once

#include <algorithm>
#include <stdexcept>

// The element of an authored table at an index that is clamped to its ends. The table must not be empty.
template <class List>
auto& Clamped(List& list, int index) {
  if (list.empty()) throw std::out_of_range("an authored table is empty");
  return list[static_cast<std::size_t>(std::clamp(index, 0, static_cast<int>(list.size()) - 1))];
}
