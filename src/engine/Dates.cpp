/*
 * Writes and reads calendar times as fixed-width text with a fraction in steps of 100 ns. Reading
 * cuts the text from the front, number by number, and gives nothing as soon as a part is missing
 * or out of range.
 */
#include "engine/Dates.h"

#include <charconv>
#include <cstdio>

namespace engine {
namespace {

using namespace std::chrono;

// Takes `digits` digits and the mark after them off the text.
std::optional<int> take(std::string_view& text, std::size_t digits, char mark) {
  int number = 0;
  // from_chars would accept a minus as part of the number, so "-123" would pass as a four-digit
  // year.
  if (text.size() < digits || text[0] == '-') return {};
  const auto [end, error] = std::from_chars(text.data(), text.data() + digits, number);
  if (error != std::errc() || end != text.data() + digits) return {};
  text.remove_prefix(digits);
  if (mark == '\0') return number;
  if (!text.starts_with(mark)) return {};
  text.remove_prefix(1);
  return number;
}

std::optional<TimeSpan> takeFraction(std::string_view text) {
  if (text.empty()) return TimeSpan(0);
  // At most the point and seven digits. What is left after the seconds all comes here, so a zone
  // mark such as "Z" makes the date invalid.
  if (text[0] != '.' || text.size() > 8) return {};
  auto digits = std::string(text.substr(1));
  // Filled up with zeros on the right: ".5" becomes 5000000 steps, half a second.
  digits.resize(7, '0');
  std::string_view rest = digits;
  const auto steps = take(rest, 7, '\0');
  return steps ? std::optional(TimeSpan(*steps)) : std::nullopt;
}

}

std::string writeDate(DateTime time) {
  // floor rounds down for times before 1970 as well, so the time of day is never negative.
  const auto day = floor<days>(time);
  const year_month_day date(day);
  const hh_mm_ss clock(time - day);
  char text[48];
  std::snprintf(text, sizeof text, "%04d-%02u-%02uT%02d:%02d:%02d.%07d", int(date.year()), unsigned(date.month()),
                unsigned(date.day()), int(clock.hours().count()), int(clock.minutes().count()),
                int(clock.seconds().count()), int(clock.subseconds().count()));
  return text;
}

std::optional<DateTime> readDate(std::string_view text) {
  // The parts are initialized from left to right, each taking its piece off the same text, so
  // their order must stay that of the format.
  const auto year = take(text, 4, '-'), month = take(text, 2, '-'), day = take(text, 2, 'T');
  const auto hour = take(text, 2, ':'), minute = take(text, 2, ':'), second = take(text, 2, '\0');
  if (!year || !month || !day || !hour || !minute || !second) return {};
  const auto fraction = takeFraction(text);
  const auto date = std::chrono::year(*year) / *month / *day;
  // The calendar check refuses days such as 30 February. Hour 24 and second 60 are refused too.
  if (!fraction || !date.ok() || *hour > 23 || *minute > 59 || *second > 59) return {};
  return local_days(date) + hours(*hour) + minutes(*minute) + seconds(*second) + *fraction;
}

}
