#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// Red, green, blue and opacity, each 0 to 1.
struct Color {
  float r = 1;
  float g = 1;
  float b = 1;
  float a = 1;

  constexpr bool operator==(const Color&) const = default;
  constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
  constexpr Color faded(float alpha) const { return {r, g, b, alpha}; }

  // "#RRGGBB" or "#RRGGBBAA"; anything else gives white.
  static Color fromText(std::string_view text);
  std::string toText() const;
};

Color lerp(Color a, Color b, float t);

}
