/*
 * Checks that times survive the way through text with all seven decimals, from year 1 to 9999, and
 * that malformed or impossible ones give no value.
 */
#include "engine/Dates.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Dates, KeepEveryStepThroughText) {
  for (const std::string text :
       {"0001-01-01T00:00:00.0000000", "2024-02-29T23:59:59.9999999", "9999-12-31T00:00:00.0000001"}) {
    const auto time = readDate(text);
    ASSERT_TRUE(time) << text;
    EXPECT_EQ(writeDate(*time), text);
  }
  EXPECT_EQ(writeDate(*readDate("2025-03-01T10:20:30.5")), "2025-03-01T10:20:30.5000000");
  EXPECT_EQ(writeDate(*readDate("2025-03-01T10:20:30")), "2025-03-01T10:20:30.0000000");
}

TEST(Dates, RefuseWhatIsNoTime) {
  // Among these, 2025 has no 29 February, the hour ends at 23, and eight decimals are one too
  // many.
  for (const auto* text : {"", "2025-03-01", "2025-02-29T00:00:00", "2025-03-01T24:00:00", "2025-03-01T10:20:30x",
                           "2025-03-01T10:20:30.12345678", "2025-03-01T10:20:-3", "-025-03-01T10:20:30"}) {
    EXPECT_FALSE(readDate(text)) << text;
  }
}
