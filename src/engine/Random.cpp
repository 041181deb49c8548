/*
 * Turns raw 64-bit draws into ranges, fractions and points with its own arithmetic, because the
 * standard distributions may differ between libraries. newId() draws from the system's device and
 * leaves the engine alone.
 */
#include "engine/Random.h"

#include <cmath>
#include <numbers>

#include "engine/Numbers.h"
#include "engine/PerRun.h"

namespace engine {

Random& Random::shared() {
  static PerRun<Random> instance;
  return *instance;
}

int Random::whole(int low, int end) {
  if (end <= low) return low;
  const auto count = static_cast<std::uint64_t>(std::int64_t{end} - low);
  // Scales the upper 32 bits to the range: with low 1 and end 7, a draw of 0x80000000 gives 1 + 3
  // = 4.
  return static_cast<int>(low + static_cast<std::int64_t>((engine_() >> 32) * count >> 32));
}

int Random::within(int least, int most) {
  return whole(least, addSaturated(most, 1));
}

float Random::fraction(float low, float high) {
  constexpr double steps = (1 << 24) - 1;
  const auto part = static_cast<double>(engine_() >> 40) / steps;
  return static_cast<float>(low + (static_cast<double>(high) - low) * part);
}

double Random::unit() {
  return static_cast<double>(engine_() >> 11) * 0x1p-53;
}

Random::Point Random::inCircle() {
  // Without the root, points would crowd the centre, as area grows with the square of the radius.
  const auto radius = std::sqrt(unit()), angle = 2 * std::numbers::pi * unit();
  return {static_cast<float>(radius * std::cos(angle)), static_cast<float>(radius * std::sin(angle))};
}

std::string newId() {
  std::random_device chance;
  std::string id = "xxxxxxxx-xxxx-4xxx-vxxx-xxxxxxxxxxxx";
  for (char& place : id) {
    const auto digit = chance() % 16;
    if (place == 'x') place = "0123456789abcdef"[digit];
    if (place == 'v') place = "89ab"[digit % 4];
  }
  return id;
}

}
