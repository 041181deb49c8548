/*
 * Converts colours between four float channels and hexadecimal text, and blends two of them
 * channel by channel, opacity included.
 */
#include "engine/Color.h"

#include <charconv>
#include <cmath>
#include <cstdio>

#include "engine/Vector.h"

namespace engine {

Color Color::fromText(std::string_view text) {
  if (text.starts_with('#')) text.remove_prefix(1);
  std::uint32_t bits = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), bits, 16);
  // The whole text must be hexadecimal and 6 or 8 digits long, so "#12345" and "#12345G" both give
  // the default, white.
  if (error != std::errc{} || end != text.data() + text.size() || (text.size() != 6 && text.size() != 8)) return {};
  // Without opacity the colour is opaque: FF8000 becomes FF8000FF.
  if (text.size() == 6) bits = bits << 8 | 0xff;
  const auto channel = [bits](int shift) { return static_cast<float>(bits >> shift & 0xff) / 255; };
  return {channel(24), channel(16), channel(8), channel(0)};
}

std::string Color::toText() const {
  // Clamped first, so that a channel fits in two digits. 0.5 becomes 127.5, is rounded to 128 and
  // written as 80.
  const auto channel = [](float value) { return static_cast<unsigned>(std::lround(clamp01(value) * 255)); };
  char text[10];
  std::snprintf(text, sizeof text, "#%02X%02X%02X%02X", channel(r), channel(g), channel(b), channel(a));
  return text;
}

Color lerp(Color a, Color b, float t) {
  return {lerp(a.r, b.r, t), lerp(a.g, b.g, t), lerp(a.b, b.b, t), lerp(a.a, b.a, t)};
}

}
