#pragma once

#include <algorithm>
#include <stdexcept>

// The element of an authored table; beyond an end, the last one there. A table must have one.
template <class List>
auto& Clamped(List& list, int index) {
  if (list.empty()) throw std::out_of_range("an authored table is empty");
  return list[static_cast<std::size_t>(std::clamp(index, 0, static_cast<int>(list.size()) - 1))];
}
