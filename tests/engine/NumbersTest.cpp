/*
 * Checks the edges of the number helpers: strict parsing, cutting, rounding, and arithmetic that
 * stops at a type's limits instead of overflowing.
 */
#include "engine/Numbers.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace engine;

constexpr int lowest = std::numeric_limits<int>::min(), highest = std::numeric_limits<int>::max();

TEST(Numbers, ReadsWholeNumbersStrictly) {
  EXPECT_EQ(readWhole(" -12\n"), -12);
  EXPECT_EQ(readWhole("+7"), 7);
  EXPECT_EQ(readWhole("-2147483648"), lowest);
  EXPECT_EQ(readWhole<std::int64_t>("1700000000000"), 1'700'000'000'000);
  for (const auto* text : {"", " ", "-", "+-1", "1.5", "1 2", "0x10", "12a", "2147483648"}) {
    EXPECT_FALSE(readWhole(text)) << text;
    EXPECT_EQ(wholeOrZero(text), 0);
  }
}

TEST(Numbers, CutFractionsTowardZero) {
  EXPECT_EQ(toInt(-2.9), -2);
  EXPECT_EQ(toInt(2147483647.5), highest);
  // One past the highest int: like NaN and anything else out of range, it gives the lowest int,
  // whichever side it lies on.
  EXPECT_EQ(toInt(2147483648.0), lowest);
  EXPECT_EQ(toInt(-1e300), lowest);
  EXPECT_EQ(toInt(std::nan("")), lowest);
}

TEST(Numbers, RoundHalvesToEven) {
  EXPECT_EQ(roundHalfToEven(2.5), 2);
  EXPECT_EQ(roundHalfToEven(3.5), 4);
  EXPECT_EQ(roundHalfToEven(-0.5), 0);
}

TEST(Numbers, AmountsStopAtTheirEnds) {
  EXPECT_EQ(addSaturated(highest, 1), highest);
  EXPECT_EQ(addSaturated(lowest, -1), lowest);
  EXPECT_EQ(addSaturated(40, 2), 42);
  EXPECT_EQ(multiplySaturated(highest, -2), lowest);
  // 2^62 times 2 is 2^63, one more than a signed 64-bit integer holds.
  EXPECT_EQ(multiplySaturated(std::int64_t{1} << 62, 2), std::numeric_limits<std::int64_t>::max());
  EXPECT_EQ(divide(-7, 2), -3);
  // The true quotient, 2147483648, doesn't fit an int, so it stops at the highest.
  EXPECT_EQ(divide(lowest, -1), highest);
  EXPECT_THROW(divide(1, 0), std::domain_error);
}
