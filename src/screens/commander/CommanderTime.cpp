/*
 * Writes a span with two neighbouring units, chosen by the largest one that isn't zero, and drops
 * the smaller rest.
 */
#include "screens/commander/CommanderTime.h"

#include "framework/ui/Localized.h"
#include "framework/ui/TimeLeft.h"

std::string CommanderTime::Left(std::int64_t milliseconds) {
  const TimeLeft::Span span(milliseconds);
  // 90,000,000 milliseconds are 25 hours, which gives "01D:01H".
  if (span.days > 0) return engine::format("{0:00}D:{1:00}H", span.days, span.hours);
  if (span.hours > 0) return engine::format("{0:00}H:{1:00}M", span.hours, span.minutes);
  return engine::format("{0:00}M:{1:00}S", span.minutes, span.seconds);
}

std::string CommanderTime::Ago(std::int64_t milliseconds) {
  const TimeLeft::Span span(milliseconds);
  // Hours are written even when there are none: 300,000 milliseconds give "0h 5m".
  return Localized("pvp_ago", span.days > 0 ? engine::format("{0}d {1}h", span.days, span.hours)
                                            : engine::format("{0}h {1}m", span.hours, span.minutes));
}
