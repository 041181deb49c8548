/*
 * Checks calendar arithmetic on timestamps in milliseconds: whether a new day or week has begun
 * since a stored moment, and where weeks and months begin and end. Dates are written as text and
 * converted by at(). For the questions about new days and weeks the device's clock is set first,
 * because MGTime takes the present from there.
 */
#include "framework/MGTime.h"

#include "platform/Device.h"
#include "sdk/app/SdkUtil.h"
#include "support/EngineTest.h"

namespace {

std::int64_t at(const char* date) {
  return SdkUtil::toTimestamp(*engine::readDate(date));
}

using MGTimeTest = engine::EngineTest;

TEST_F(MGTimeTest, KnowsNewDaysAndWeeks) {
  // A week runs from Monday to Sunday, so 6 May to the last millisecond of 12 May 2024 is one
  // week, while the same weekday seven days later is a new one.
  const struct {
    const char *then, *now;
    bool day, week;
  } cases[] = {
      {"2024-01-31T23:59:00", "2024-02-01T00:01:00", true, false},
      {"2023-12-31T12:00:00", "2024-01-01T00:00:00", true, true},  // a Sunday and a Monday
      {"2024-05-06T00:00:00", "2024-05-06T23:59:59", false, false},
      {"2024-05-06T00:00:00", "2024-05-12T23:59:59.999", true, false},
      {"2024-05-08T10:00:00", "2024-05-15T10:00:00", true, true},
      {"1970-01-01T00:00:00", "2024-05-15T10:00:00", true, true},   // nothing stored yet
      {"2024-03-03T00:00:00", "2024-02-05T00:00:00", true, false},  // the clock was set back
      {"2024-02-05T00:00:00", "2024-02-04T00:00:00", false, false},
  };
  for (const auto& [then, now, day, week] : cases) {
    engine::Device::current().setClock(at(now));
    EXPECT_EQ(MGTime::IsNewDay(at(then)), day) << then << " to " << now;
    EXPECT_EQ(MGTime::IsNewWeek(at(then)), week) << then << " to " << now;
  }
}

TEST_F(MGTimeTest, FindsWhereWeeksAndMonthsBeginAndEnd) {
  using enum MGTime::DayOfWeek;
  EXPECT_EQ(MGTime::StartOfWeek(at("2024-05-06T15:30:00"), Monday), at("2024-05-06T15:30:00"));
  // The time of day is kept: Sunday 15:30 leads to Monday 15:30. StartOfMonth below goes to
  // midnight instead.
  EXPECT_EQ(MGTime::StartOfWeek(at("2024-05-12T15:30:00"), Monday), at("2024-05-06T15:30:00"));
  EXPECT_EQ(MGTime::StartOfMonth(at("2024-02-10T15:30:00"), 22), at("2024-02-22T00:00:00"));
  EXPECT_EQ(MGTime::EndOfMonth(at("2024-02-10T15:30:00")), at("2024-02-29T23:59:59.999"));
  EXPECT_EQ(MGTime::EndOfMonth(at("2023-02-10T15:30:00")), at("2023-02-28T23:59:59.999"));
  // Ticks are steps of 100 nanoseconds since the year 1, so the Unix epoch is already a large
  // number.
  EXPECT_EQ(MGTime::TimestampToTicks(0), 621'355'968'000'000'000);
  EXPECT_EQ(MGTime::TicksToTimestamp(MGTime::TimestampToTicks(1'700'000'000'123)), 1'700'000'000'123);
}

}
