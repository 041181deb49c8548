#pragma once

#include <functional>
#include <initializer_list>
#include <limits>
#include <string>
#include <string_view>

// One key of remote configuration, and what is done with its text. What can't be used is refused by throwing.
struct RemoteKey {
  std::string_view name;
  std::function<void(const std::string& text)> apply;

  // In their order. A key that is missing or empty changes nothing, and one that is refused doesn't cost the others.
  static void ApplyAll(std::initializer_list<RemoteKey> keys);

  // Both throw for a text that is no such number.
  static int Whole(std::string_view text, int least = std::numeric_limits<int>::min(),
                   int most = std::numeric_limits<int>::max());
  static double Fraction(std::string_view text);

  // Keys that are only stored, under their own name unless another is given.
  static RemoteKey Int(std::string_view name, std::string_view storeKey = {});
  static RemoteKey Text(std::string_view name, std::string_view storeKey = {});
};
