// Chance alone seldom finds the screens that lie deep or open only on some days. So a rich monkey sets out on an
// errand, and goes on at random from where it ends.
#pragma once

#include <chrono>
#include <string_view>
#include <vector>

struct Errand {
  std::vector<std::string_view> way;  // the controls, from home
  int level = 0;                      // of the campaign; 0: any
  int tank = 0;                       // its level; 0: one that suits the campaign's
  bool looksOn = false;               // he doesn't lift a finger in the battle
  std::chrono::month_day date = std::chrono::January / 2;
  void (*prepare)() = nullptr;  // what luck would have to bring first

  static const Errand& number(int any);
  std::int64_t morning() const;  // of its date, in Unix milliseconds
};
