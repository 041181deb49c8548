#pragma once
#include <chrono>
#include <optional>
#include <ratio>
#include <string>
#include <string_view>

namespace engine {

// The device's clock, and with it every stored time stamp, counts in milliseconds.
struct Millis {
  static constexpr std::int64_t Second = 1000, Minute = 60 * Second, Hour = 60 * Minute, Day = 24 * Hour;
};

// Spans and calendar times count in steps of 100 ns, as saved files hold them. That reaches back to the year 1.
using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;
using DateTime = std::chrono::local_time<TimeSpan>;

// "2024-02-29T23:59:59.9999999", without a zone.
std::string writeDate(DateTime time);

// Reads the same form; the fraction may be shorter or missing. Nothing if the text is no such time.
std::optional<DateTime> readDate(std::string_view text);

}
