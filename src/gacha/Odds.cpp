/*
 * Turns raw random numbers into rolls, places and weighted picks.
 */
#include "gacha/Odds.h"

#include "engine/At.h"
#include "engine/Random.h"

float Odds::Roll() {
  return engine::Random::shared().fraction(0, 1);
}

int Odds::AnyOf(int count) {
  return engine::Random::shared().whole(0, count);
}

std::optional<int> Odds::Pick(std::span<const float> shares) {
  const float roll = Roll();
  float sum = 0;
  for (int i = 0; i < engine::countOf(shares); ++i) {
    sum += shares[i];
    // With shares 0.2 and 0.3, a roll of 0.4 gives place 1 and 0.7 gives nothing.
    if (roll < sum) return i;
  }
  return std::nullopt;
}
