#pragma once

#include <utility>

#include "engine/Random.h"
#include "framework/MasterHelper.h"

// Helpers for records and lists of any kind.
class MasterExtention {
 public:
  // A copy that shares no record with its source. Only what is saved comes along; a plain value is copied with `=`.
  template <class T>
  static T CloneDeep(const T& source) {
    return MasterHelper::JsonRead<T>(MasterHelper::JsonSerializeObject(source));
  }

  // Both ends included; an end outside the list means its last element. Each element changes places with any other.
  template <class List>
  static void Shuffle(List& list, int startIndex = 0, int endIndex = -1) {
    Shuffle(list, engine::Random::shared(), startIndex, endIndex);
  }
  template <class List>
  static void Shuffle(List& list, engine::Random& luck, int startIndex = 0, int endIndex = -1) {
    const int last = static_cast<int>(list.size()) - 1;
    if (endIndex < startIndex || endIndex > last) endIndex = last;
    using std::swap;
    for (int i = startIndex; i < endIndex; ++i) {
      swap(list[i], list[luck.whole(startIndex, endIndex + 1)]);
    }
  }
};
