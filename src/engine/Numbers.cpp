/*
 * Reads whole numbers from text and turns floating-point values into whole ones without undefined
 * casts.
 */
#include "engine/Numbers.h"

#include <charconv>
#include <cmath>

#include "engine/Text.h"

namespace engine {

template <class Whole>
std::optional<Whole> readWhole(std::string_view text) {
  text = trimmed(text);
  // from_chars takes a minus but no plus. The plus of "+-5" stays, so that the text is refused.
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  Whole number;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  return number;
}
template std::optional<int> readWhole(std::string_view);
template std::optional<std::int64_t> readWhole(std::string_view);

int toInt(double value) {
  constexpr int lowest = std::numeric_limits<int>::min();
  // Both bounds are exclusive and exact as doubles: 2147483647.9 still fits and is cut to
  // 2147483647.
  return value > lowest - 1.0 && value < -1.0 * lowest ? static_cast<int>(value) : lowest;
}

double roundHalfToEven(double value) {
  return std::nearbyint(value);
}

}
