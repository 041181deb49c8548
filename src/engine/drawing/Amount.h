#pragma once

#include "engine/animation/Curve.h"

namespace engine {

// How much or how many: one number, any between two, or a curve over time. Authored as 5, [3, 6] or the keys of a
// curve,
// [[0, 0], [1, 5]].
struct Amount {
  float low = 0;
  float high = 0;
  Curve curve;  // counts when it has keys

  Amount() = default;
  Amount(float value) : low(value), high(value) {}
  Amount(float low, float high) : low(low), high(high) {}

  bool isCurve() const { return !curve.empty(); }
  bool isOneNumber() const { return !isCurve() && low == high; }
  bool isBetweenTwo() const { return !isCurve() && low != high; }

  // `at` is for a curve, `chance` (0 to 1) picks between two numbers.
  float operator()(float at, float chance) const { return isCurve() ? curve(at) : low + (high - low) * chance; }
};

template <>
const ValueType& valueType<Amount>();

}
