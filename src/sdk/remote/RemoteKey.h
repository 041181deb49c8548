#pragma once

#include <functional>
#include <initializer_list>
#include <limits>
#include <string>
#include <string_view>

#include "engine/Json.h"

// One key of remote configuration, and what is done with its text. What can't be used is refused by throwing.
struct RemoteKey {
  std::string_view name;
  std::function<void(const std::string& text)> apply;

  // In their order. A key that is missing or empty changes nothing, and one that is refused doesn't cost the others.
  static void ApplyAll(std::initializer_list<RemoteKey> keys);
  // The same for one part of a key: what it refuses is logged, and the other parts go on.
  static void Try(std::string_view part, const std::function<void()>& apply);

  // They throw for a text that is no such thing.
  static int Whole(std::string_view text, int least = std::numeric_limits<int>::min(),
                   int most = std::numeric_limits<int>::max());
  static double Fraction(std::string_view text);
  static engine::Json Object(std::string_view text);

  // Keys that are stored for later runs, under their own name unless another is given.
  static RemoteKey Int(std::string_view name, std::string_view storeKey = {});
  static RemoteKey Text(std::string_view name, std::string_view storeKey = {});

  // Whoever has read the stored value already is told of the new one.
  RemoteKey Then(std::function<void(int value)> tell) const;
  RemoteKey Then(std::function<void(const std::string& text)> tell) const;
};
