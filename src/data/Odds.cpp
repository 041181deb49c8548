/*
 * Finds the share into which a random roll falls: with shares 0.2 and 0.3, 0.4 gives place 1.
 */
#include "data/Odds.h"

#include "engine/At.h"

float Odds::Roll(engine::Random& luck) {
  return luck.fraction(0, 1);
}

std::optional<int> Odds::Pick(engine::Random& luck, std::span<const float> shares) {
  const float roll = Roll(luck);
  float sum = 0;
  for (int i = 0; i < engine::countOf(shares); ++i) {
    sum += shares[i];
    if (roll < sum) return i;
  }
  return std::nullopt;
}
