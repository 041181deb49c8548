#pragma once

#include <cstdint>

#include "engine/Dates.h"

// The game's calendar. Times are Unix milliseconds of the device's clock, and a day begins at 00:00 of that clock.
class MGTime {
 public:
  static constexpr std::int64_t Day = engine::Millis::Day;
  static constexpr std::int64_t Week = 7 * Day;
  enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

  static std::int64_t GetUtcTime();
  // Whether no more than `span` has passed since `stamp`. A stamp lies in the future after the clock was set back; it
  // isn't recent, or a request that rests after each answer would rest until then.
  static bool IsRecent(std::int64_t stamp, std::int64_t span);

  // Whether today is a later day, week (from Monday), month or year than that of `timeLogin`.
  static bool IsNewDay(std::int64_t timeLogin);
  static bool IsNewWeek(std::int64_t timeLogin);
  static bool IsNewMonth(std::int64_t timeLogin);
  static bool IsNewYear(std::int64_t timeLogin);

  // Ticks are steps of 100 ns since the year 1.
  static std::int64_t TimestampToTicks(std::int64_t timestamp);
  static std::int64_t TicksToTimestamp(std::int64_t ticks);
  static engine::DateTime TicksToDateTime(std::int64_t ticks);
  static engine::TimeSpan TicksToTimeSpan(std::int64_t ticks) { return engine::TimeSpan(ticks); }
  static engine::DateTime TimestampToDateTime(std::int64_t timestamp);
  static engine::TimeSpan MillisecondsToTimeSpan(std::int64_t milliseconds);
  static DayOfWeek TimestampToWeekDays(std::int64_t timestamp);

  // The most recent day that is `startOfWeek`, at the same time of day.
  static std::int64_t StartOfWeek(std::int64_t timestamp, DayOfWeek startOfWeek);
  // 00:00 on that day of the month.
  static std::int64_t StartOfMonth(std::int64_t timestamp, int startOfMonth);
  // The last millisecond of the month.
  static std::int64_t EndOfMonth(std::int64_t timestamp);
};
