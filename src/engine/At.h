#pragma once

#include <algorithm>
#include <concepts>
#include <iterator>
#include <stdexcept>
#include <string>
#include <utility>

#include "engine/Json.h"

namespace engine {

// Whether a list has an element at that place.
template <class List>
constexpr bool hasIndex(const List& list, std::integral auto index) {
  return std::cmp_greater_equal(+index, 0) && std::cmp_less(+index, std::size(list));
}

// The element of a list, by a whole number of any type. Throws when there is none. Documents have their own, in Json.h.
template <class List>
  requires(!std::same_as<std::remove_const_t<List>, Json>)
constexpr decltype(auto) at(List& list, std::integral auto index) {
  if (!hasIndex(list, index)) {
    throw std::out_of_range("there is no element " + std::to_string(index) + " in a list of " +
                            std::to_string(std::size(list)));
  }
  return list[static_cast<std::size_t>(index)];
}

// The first element whose `member` equals `key`, or null.
template <class List, class Key, class Member>
constexpr auto* findBy(List& list, const Key& key, Member member) {
  const auto found = std::ranges::find(list, key, member);
  return found == std::end(list) ? nullptr : &*found;
}

// The size of a list, as the game counts.
template <class List>
constexpr int countOf(const List& list) {
  return static_cast<int>(std::size(list));
}

}
