#include "framework/ui/NumberText.h"

#include "engine/Text.h"
#include "framework/ui/Localized.h"

std::string Reached(std::int64_t done, std::int64_t goal) {
  return engine::format("{0}/{1}", done, goal);
}

std::string WithDecimals(std::string numbers) {
  if (!engine::contains(numbers, ".")) return numbers;
  const std::string mark = Localized("before_decimals");
  for (std::size_t at = 0; (at = numbers.find('.', at)) != numbers.npos; at += mark.size())
    numbers.replace(at, 1, mark);
  return numbers;
}
