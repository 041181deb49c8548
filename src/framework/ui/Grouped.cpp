/*
 * Writes numbers with the marks of the player's language, which Localized looks up.
 */
#include "framework/ui/Grouped.h"

#include "engine/Text.h"
#include "framework/ui/Localized.h"

std::string Grouped(std::int64_t number) {
  constexpr std::size_t Digits = 3, LongestWithout = 4;
  std::string text = std::to_string(number);
  if (text.size() <= LongestWithout) return text;
  const std::string mark = Localized("between_thousands");
  // Works from the right, so the places still to come don't move: 1234567 is cut before 567, then
  // before 234.
  for (std::size_t end = text.size(); end > Digits; end -= Digits) text.insert(end - Digits, mark);
  return text;
}

std::string Reached(std::int64_t done, std::int64_t goal) {
  return Grouped(done) + "/" + Grouped(goal);
}

std::string WithDecimals(std::string numbers) {
  if (!engine::contains(numbers, ".")) return numbers;
  const std::string mark = Localized("before_decimals");
  // Steps over the mark just written, which may contain a point itself.
  for (std::size_t at = 0; (at = numbers.find('.', at)) != numbers.npos; at += mark.size())
    numbers.replace(at, 1, mark);
  return numbers;
}
