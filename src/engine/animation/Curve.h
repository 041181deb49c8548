#pragma once

#include <vector>

#include "engine/Describe.h"

namespace engine {

// A number that changes along a line: over time, over distance, over a share from 0 to 1. Before the first key and
// after the last one it stays as it is there.
//
// Authored as its keys: [[0, 0], [0.6, 1.2], [1, 1]] runs smoothly through all three. A third number is the slope at
// the key; a third and a fourth are the slopes before and after it, which makes a corner. One plain number is a curve
// that never changes.
class Curve {
 public:
  struct Key {
    float at = 0;
    float value = 0;
    float slopeBefore = 0;
    float slopeAfter = 0;

    bool operator==(const Key&) const = default;
  };

  Curve() = default;  // always 0
  // Smooth through all points; x is where, y the value.
  explicit Curve(const std::vector<Vec2>& points);
  explicit Curve(std::vector<Key> keys);
  static Curve constant(float value) { return Curve(std::vector<Key>{{0, value}}); }

  float operator()(float at) const;
  bool empty() const { return keys_.empty(); }
  const std::vector<Key>& keys() const { return keys_; }

  bool operator==(const Curve&) const = default;

 private:
  std::vector<Key> keys_;
};

template <>
const ValueType& valueType<Curve>();

}
