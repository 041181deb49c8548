#include "screens/commander/CommanderTime.h"

#include "framework/ui/Localized.h"

namespace {

struct Span {
  explicit Span(std::int64_t milliseconds) : all(std::max<std::int64_t>(0, milliseconds) / 1000) {}

  std::int64_t all;  // seconds
  std::int64_t days = all / 86'400, hours = all / 3'600 % 24, minutes = all / 60 % 60, seconds = all % 60;
};

}

std::string CommanderTime::Left(std::int64_t milliseconds) {
  const Span span(milliseconds);
  if (span.days > 0) return engine::format("{0:00}D:{1:00}H", span.days, span.hours);
  if (span.hours > 0) return engine::format("{0:00}H:{1:00}M", span.hours, span.minutes);
  return engine::format("{0:00}M:{1:00}S", span.minutes, span.seconds);
}

std::string CommanderTime::Ago(std::int64_t milliseconds) {
  const Span span(milliseconds);
  return Localized("pvp_ago", span.days > 0 ? engine::format("{0}d {1}h", span.days, span.hours)
                                            : engine::format("{0}h {1}m", span.hours, span.minutes));
}
