/*
 * Splits a time into days, hours, minutes and seconds with Span, and picks the format by the
 * largest unit that isn't zero. Parts of a second are cut off, so 59,999 ms count as 59 seconds.
 */
#include "framework/ui/TimeLeft.h"

#include "engine/Text.h"
#include "framework/MGTime.h"
#include "framework/ui/Colored.h"
#include "framework/ui/Localized.h"
#include "records/Const.h"

std::string TimeLeft::Brief(std::int64_t milliseconds) {
  const Span left(milliseconds);
  // 183,900,000 ms are 2 days, 3 hours and 5 minutes, which gives "02d:03h"; the minutes are
  // dropped.
  if (left.days > 0) return engine::format("{0:00}d:{1:00}h", left.days, left.hours);
  if (left.hours > 0) return engine::format("{0:00}h:{1:00}m", left.hours, left.minutes);
  return engine::format("{0:00}:{1:00}", left.minutes, left.seconds);
}

std::string TimeLeft::Tournament(std::int64_t milliseconds) {
  const Span left(milliseconds);
  if (left.days > 0) return engine::format("{0:00}D:{1:00}H", left.days, left.hours);
  if (left.hours > 0) return engine::format("{0:00}H:{1:00}M", left.hours, left.minutes);
  return engine::format("{0:00}M:{1:00}S", left.minutes, left.seconds);
}

std::string TimeLeft::Clock(std::int64_t milliseconds) {
  const Span left(milliseconds);
  if (left.days > 0) return engine::format("{0}d:{1}h", left.days, left.hours);
  return engine::format("{0:00}:{1:00}:{2:00}", left.hours, left.minutes, left.seconds);
}

std::string TimeLeft::GreenClock(std::int64_t milliseconds) {
  // A time of exactly MGTime::Day still gets the usual green.
  return Colored(milliseconds < MGTime::Day ? "0AFF00" : Const::COLOR_GREEN, Clock(milliseconds));
}

std::string TimeLeft::Ago(std::int64_t milliseconds) {
  const Span past(milliseconds);
  // The hours stay even when they are zero: 300,000 ms fill the text with "0h 5m".
  return Localized("pvp_ago", past.days > 0 ? engine::format("{0}d {1}h", past.days, past.hours)
                                            : engine::format("{0}h {1}m", past.hours, past.minutes));
}
