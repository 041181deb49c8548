/*
 * Writes progress and decimal numbers for the player. The language's decimal mark is looked up
 * only when there is a point to replace.
 */
#include "framework/ui/NumberText.h"

#include "engine/Text.h"
#include "framework/ui/Localized.h"

std::string Reached(std::int64_t done, std::int64_t goal) {
  return engine::format("{0}/{1}", done, goal);
}

std::string WithDecimals(std::string numbers) {
  if (!engine::contains(numbers, ".")) return numbers;
  return engine::replaced(std::move(numbers), ".", Localized("before_decimals"));
}
