/*
 * Checks the ranges, the evenness and the repeatability of random draws, with fixed seeds so that
 * the statistical limits give the same verdict on each run.
 */
#include "engine/Random.h"

#include <gtest/gtest.h>

#include <array>
#include <limits>
#include <numeric>
#include <vector>

using engine::Random;

TEST(Random, WholeNumbersLeaveTheUpperEndOut) {
  Random random(1);
  std::array<int, 6> seen{};
  // Draws from -2 to 3 land on 0 to 5; a 4 would make at() throw. Six values share 30000 draws,
  // about 5000 each.
  for (int i = 0; i < 30000; ++i) ++seen.at(random.whole(-2, 4) + 2);
  for (const int count : seen) EXPECT_NEAR(count, 5000, 300);

  EXPECT_EQ(random.whole(5, 5), 5);
  EXPECT_EQ(random.whole(5, 1), 5);
  constexpr int lowest = std::numeric_limits<int>::min(), highest = std::numeric_limits<int>::max();
  // The span of this range, 2^32 - 1, is itself too large for an int.
  EXPECT_LT(random.whole(lowest, highest), highest);
}

TEST(Random, FractionsAndPointsStayInside) {
  Random random(2);
  double sum = 0, inner = 0;
  for (int i = 0; i < 10000; ++i) {
    const float fraction = random.fraction(-1, 3);
    EXPECT_TRUE(fraction >= -1 && fraction <= 3);
    sum += fraction;
    const auto [x, y] = random.inCircle();
    EXPECT_LE(x * x + y * y, 1.00001f);
    inner += x * x + y * y < 0.25f;
  }
  EXPECT_NEAR(sum / 10000, 1, 0.05);
  EXPECT_NEAR(inner / 10000, 0.25, 0.02);  // a quarter of the area
}

TEST(Random, TheSameSeedGivesTheSameDraws) {
  std::vector<int> first(52), second(52);
  std::iota(first.begin(), first.end(), 0);
  second = first;
  Random::shared().seed(7);
  Random::shared().shuffle(first);
  Random(7).shuffle(second);
  EXPECT_EQ(first, second);
  // Without this, a shuffle that does nothing would pass the comparison above.
  EXPECT_FALSE(std::is_sorted(first.begin(), first.end()));
  std::sort(first.begin(), first.end());
  EXPECT_EQ(first[51], 51);
}
