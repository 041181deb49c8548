#pragma once
#include <concepts>
#include <cstdint>
#include <limits>
#include <optional>
#include <stdexcept>
#include <string_view>

namespace engine {

// A whole decimal number and nothing else. Blanks around it don't matter, a sign may lead. Nothing if the text is none
// or doesn't fit. For int and std::int64_t.
template <class Whole = int>
std::optional<Whole> readWhole(std::string_view text);

// The same, with 0 for what can't be read.
template <class Whole = int>
Whole wholeOrZero(std::string_view text) {
  return readWhole<Whole>(text).value_or(0);
}

// Cuts toward zero. A value that doesn't fit, and NaN, give the lowest int.
int toInt(double value);

// To the nearest whole number, halves to the even one.
double roundHalfToEven(double value);

// A player's balance stops at the ends of its type and never wraps around.
template <std::signed_integral Whole>
constexpr Whole addSaturated(Whole a, std::type_identity_t<Whole> b) {
  Whole sum;
  if (!__builtin_add_overflow(a, b, &sum)) return sum;
  return b < 0 ? std::numeric_limits<Whole>::min() : std::numeric_limits<Whole>::max();
}

template <std::signed_integral Whole>
constexpr Whole multiplySaturated(Whole a, std::type_identity_t<Whole> b) {
  Whole product;
  if (!__builtin_mul_overflow(a, b, &product)) return product;
  return (a < 0) != (b < 0) ? std::numeric_limits<Whole>::min() : std::numeric_limits<Whole>::max();
}

// Division of whole numbers, cut toward zero. Throws where the processor would end the program.
template <std::signed_integral Whole>
constexpr Whole divide(Whole a, std::type_identity_t<Whole> b) {
  if (b == 0) throw std::domain_error("division by zero");
  if (b == -1) return multiplySaturated(a, -1);
  return a / b;
}

}
