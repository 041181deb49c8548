#pragma once

#include <functional>
#include <string>

// After a battle a film gives four times the collected gold, three times a day.
struct GoldOffer {
  static constexpr int Times = 4;

  static int Left();  // today
  static std::string CountLeft();
  // The callback runs when the gold has been given.
  static void Watch(const std::string& place, int level, int goldCollected, std::function<void()> onDone);
};
