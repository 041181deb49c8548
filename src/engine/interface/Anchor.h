#pragma once

#include "engine/Describe.h"

namespace engine {

// What a frame holds on to in its parent: a point, or a stretch whose length it follows. In shares of the parent's
// size, from its lower left. Authored in words, "center", "top right", "wide top" (all of the width, along the upper
// edge), "tall left", "fill", or as [x, y] or [left, bottom, right, top].
struct Anchor {
  Vec2 min{0.5f, 0.5f};
  Vec2 max{0.5f, 0.5f};

  static constexpr Anchor point(Vec2 at) { return {at, at}; }
  static constexpr Anchor fill() { return {{0, 0}, {1, 1}}; }
  constexpr bool operator==(const Anchor&) const = default;
};

// Distances from the edges of a rectangle. Authored as one number for all, as [x, y] or [left, bottom, right, top].
struct Margin {
  Vec2 min;
  Vec2 max;

  constexpr Vec2 sum() const { return min + max; }
  constexpr bool operator==(const Margin&) const = default;
};

template <>
const ValueType& valueType<Anchor>();
template <>
const ValueType& valueType<Margin>();

}
