#pragma once

#include <cstdint>
#include <vector>

// The dates on which the game's day has turned. The player can set his clock to anything, so it turns only when the
// clock has moved forward to a date that is not among them: each date brings its gifts once at most, and a clock that
// was once far ahead costs no more than the day on which it is put right.
namespace SeenDays {

struct Turn {
  bool isNewDay = false;
  bool isNewWeek = false;
};

// Counted from 1970. That of the last start comes last; it is negative if the day didn't turn then, as the clock had
// been set back.
using Days = std::vector<int>;
// Puts today at their end, and says whether it is a new one.
bool Add(Days& seen, int today);

// Adds today, and says what begins with it. While no date is known, `timeLogin` stands for the last one.
Turn AddToday(std::int64_t timeLogin);
bool HasToday();
// The dates belong to an account, and are forgotten when another copy takes its place on this device.
void Forget();

}
