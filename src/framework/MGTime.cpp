/*
 * Answers calendar questions about millisecond timestamps and converts them to and from ticks. The
 * questions about a new day, week, month or year compare a stamp with the device's present time,
 * after both are reduced to a date or to the start of their week. Starts and ends of months go
 * from timestamp to date, change the day, and go back to milliseconds.
 */
#include "framework/MGTime.h"

#include "platform/Device.h"

using namespace std::chrono;

namespace {

constexpr std::int64_t TicksOf1970 = 621'355'968'000'000'000;
constexpr std::int64_t TicksPerMillisecond = 10'000;

year_month_day dateOf(std::int64_t timestamp) {
  return year_month_day(floor<days>(MGTime::TimestampToDateTime(timestamp)));
}
std::int64_t startOf(const year_month_day& date) {
  return local_days(date).time_since_epoch().count() * MGTime::Day;
}
// The time of day is cut off first, because StartOfWeek keeps it. Otherwise a login on Wednesday
// at 10:00 and a look on the next Monday at 09:00 would lie an hour less than a week apart, and
// the new week would be missed.
std::int64_t mondayOf(std::int64_t timestamp) {
  return MGTime::StartOfWeek(timestamp / MGTime::Day * MGTime::Day, MGTime::DayOfWeek::Monday);
}

}

std::int64_t MGTime::GetUtcTime() {
  return engine::Device::current().now();
}

bool MGTime::IsRecent(std::int64_t stamp, std::int64_t span) {
  const std::int64_t now = GetUtcTime();
  return now - span <= stamp && stamp <= now;
}

// Day, month and year are compared one by one, so a clock that was set back can give a new day too.
bool MGTime::IsNewDay(std::int64_t timeLogin) {
  // On 1 February after 31 January the day is smaller and the month decides; on 1 January after 31
  // December only the year does.
  const auto now = dateOf(GetUtcTime()), then = dateOf(timeLogin);
  return now.day() > then.day() || now.month() > then.month() || now.year() > then.year();
}
bool MGTime::IsNewWeek(std::int64_t timeLogin) {
  return mondayOf(GetUtcTime()) - mondayOf(timeLogin) >= Week;
}
bool MGTime::IsNewMonth(std::int64_t timeLogin) {
  const auto now = dateOf(GetUtcTime()), then = dateOf(timeLogin);
  return now.month() > then.month() || now.year() > then.year();
}
bool MGTime::IsNewYear(std::int64_t timeLogin) {
  return dateOf(GetUtcTime()).year() > dateOf(timeLogin).year();
}

std::int64_t MGTime::TimestampToTicks(std::int64_t timestamp) {
  return timestamp * TicksPerMillisecond + TicksOf1970;
}
std::int64_t MGTime::TicksToTimestamp(std::int64_t ticks) {
  return (ticks - TicksOf1970) / TicksPerMillisecond;
}
engine::DateTime MGTime::TicksToDateTime(std::int64_t ticks) {
  return engine::DateTime(TicksToTimeSpan(ticks - TicksOf1970));
}
engine::DateTime MGTime::TimestampToDateTime(std::int64_t timestamp) {
  return engine::DateTime(milliseconds(timestamp));
}
engine::TimeSpan MGTime::MillisecondsToTimeSpan(std::int64_t ms) {
  return milliseconds(ms);
}
MGTime::DayOfWeek MGTime::TimestampToWeekDays(std::int64_t timestamp) {
  return static_cast<DayOfWeek>(weekday(floor<days>(TimestampToDateTime(timestamp))).c_encoding());
}

std::int64_t MGTime::StartOfWeek(std::int64_t timestamp, DayOfWeek startOfWeek) {
  // The difference can be negative: for a Sunday and a week from Monday it is 0 - 1 = -1, and (-1
  // + 7) % 7 goes back 6 days.
  const int since = static_cast<int>(TimestampToWeekDays(timestamp)) - static_cast<int>(startOfWeek);
  return timestamp - (since + 7) % 7 * Day;
}
std::int64_t MGTime::StartOfMonth(std::int64_t timestamp, int startOfMonth) {
  const auto date = dateOf(timestamp);
  // A day that the month lacks runs on into the next one: 31 in April gives 1 May.
  return startOf(date.year() / date.month() / startOfMonth);
}
std::int64_t MGTime::EndOfMonth(std::int64_t timestamp) {
  const auto date = dateOf(timestamp);
  return startOf(date.year() / date.month() / last) + Day - 1;
}
