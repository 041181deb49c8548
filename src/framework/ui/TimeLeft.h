#pragma once

#include <cstdint>
#include <string>

// The texts of countdowns and of what has passed. All take milliseconds; less than none counts as none.
namespace TimeLeft {

struct Span {
  explicit Span(std::int64_t milliseconds) : whole(milliseconds > 0 ? milliseconds / 1000 : 0) {}
  std::int64_t whole;  // seconds
  std::int64_t days = whole / 3600 / 24, hours = whole / 3600 % 24, minutes = whole / 60 % 60, seconds = whole % 60;
};

// The two largest units: "02d:05h", "05h:03m", "03:07".
std::string Brief(std::int64_t milliseconds);
// Those of the tournament, as on its board: "02D:05H", "05H:03M", "03M:07S".
std::string Tournament(std::int64_t milliseconds);
// "2d:5h", and "05:03:07" on the last day.
std::string Clock(std::int64_t milliseconds);
// The clock in green, which turns brighter on the last day.
std::string GreenClock(std::int64_t milliseconds);
// "2d 3h ago", "5h 7m ago".
std::string Ago(std::int64_t milliseconds);

}
