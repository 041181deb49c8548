#include "sdk/ads/policy/AdTexts.h"

namespace adtext {

std::vector<std::string> fields(std::string_view text, char separator) {
  std::vector<std::string> parts(1);
  for (const char letter : text) letter == separator ? void(parts.emplace_back()) : parts.back().push_back(letter);
  return parts;
}

std::vector<std::string> items(std::string_view text, char separator) {
  std::vector<std::string> parts = fields(text, separator);
  std::erase(parts, "");
  return parts;
}

std::vector<int> ids(std::string_view text) {
  std::vector<int> found;
  for (const std::string& item : items(text, ',')) {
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
  for (const std::string& part : items(text, '#')) {
    if (part.starts_with(Ring)) ring = ids(part.substr(Ring.size()));
    if (part.starts_with(Tail)) tail = ids(part.substr(Tail.size()));
  }
}

std::optional<std::array<int, 6>> nativeFullSettings(std::string_view text) {
  const auto numbers = fields(text, ',');
  if (numbers.size() < 5) return std::nullopt;
  return numbersOr<6>(numbers, {30, 105, 70, 2, 10, 1});
}

std::string replaced(std::string text, std::string_view every, std::string_view by) {
  for (auto at = text.find(every); at != text.npos; at = text.find(every, at + by.size())) {
    text.replace(at, every.size(), by);
  }
  return text;
}

std::string prefixed(std::string_view prefix, std::string_view name) {
  return std::string(name.starts_with(prefix) ? "" : prefix) + std::string(name);
}

bool holds(std::string_view text, std::string_view part) {
  return text.find(part) != text.npos;
}

}
