/*
 * Reads and writes the small lists and settings that the policy's texts are made of, keeps no
 * state, and passes over what isn't a number or a known part instead of failing.
 */
#include "sdk/ads/policy/AdTexts.h"

#include "engine/Text.h"

namespace adtext {

std::vector<int> ids(std::string_view text) {
  std::vector<int> found;
  for (const std::string& item : engine::itemsOf(text, ',')) {
    if (const auto id = engine::readWhole(item)) found.push_back(*id);
  }
  return found;
}

std::string listed(const std::vector<int>& ids, std::string_view pattern) {
  std::string text;
  for (const int id : ids) text += engine::format(pattern, id);
  return text;
}

void readOrder(std::string_view text, std::vector<int>& ring, std::vector<int>& tail) {
  constexpr std::string_view Ring = "cir:", Tail = "re:";
  for (const std::string& part : engine::itemsOf(text, '#')) {
    // A part replaces its whole list: "cir:x" leaves the ring empty, and of two rings the later
    // one counts.
    if (part.starts_with(Ring)) ring = ids(part.substr(Ring.size()));
    if (part.starts_with(Tail)) tail = ids(part.substr(Tail.size()));
  }
}

std::optional<std::array<int, 6>> nativeFullSettings(std::string_view text) {
  const auto numbers = engine::fieldsOf(text, ',');
  // The sixth field may be missing: "40,x,80,3,5" gives 40, 105, 80, 3, 5 and 1.
  if (numbers.size() < 5) return std::nullopt;
  return numbersOr<6>(numbers, {30, 105, 70, 2, 10, 1});
}

std::string prefixed(std::string_view prefix, std::string_view name) {
  return std::string(name.starts_with(prefix) ? "" : prefix) + std::string(name);
}

}
