/*
 * Keeps day numbers in a file and decides from them whether a start begins a new day or week.
 * AddToday loads the list, lets Add judge and append today, and saves it; HasToday only reads.
 */
#include "framework/SeenDays.h"

#include <algorithm>

#include "framework/MGTime.h"
#include "framework/store/SaveLoadUtil.h"

namespace {

constexpr char FileOfDays[] = "days.seen";

using SeenDays::Days;

int dayOf(std::int64_t time) {
  return static_cast<int>(time / MGTime::Day);
}

bool hasAnyOf(const Days& seen, int first, int count) {
  return std::ranges::any_of(seen, [=](int day) { return first <= day && day < first + count; });
}

}

bool SeenDays::Add(Days& seen, int today) {
  const bool hasBegun = hasAnyOf(seen, today, 1);
  // From {10, 12}, day 11 isn't new and gives {10, 12, -11}. Day 13 is then new, as 11 < 13, and
  // gives {10, 12, 13}.
  const bool isNew = seen.empty() || (std::abs(seen.back()) < today && !hasBegun);
  std::erase_if(seen, [=](int day) { return day < 0 || day == today; });
  seen.push_back(isNew || hasBegun ? today : -today);
  return isNew;
}

SeenDays::Turn SeenDays::AddToday(std::int64_t timeLogin) {
  const std::int64_t now = MGTime::GetUtcTime();
  const int monday = dayOf(MGTime::StartOfWeek(now, MGTime::DayOfWeek::Monday));
  Days seen = SaveLoadUtil::LoadDispensable<Days>(FileOfDays).value_or(Days{dayOf(timeLogin)});
  // Must come before Add, which would put a new day into the list and make its own week look seen.
  const bool hasSeenWeek = hasAnyOf(seen, monday, 7);
  const bool isNewDay = Add(seen, dayOf(now));
  SaveLoadUtil::SaveData(seen, FileOfDays);
  return {isNewDay, isNewDay && !hasSeenWeek};
}

bool SeenDays::HasToday() {
  return hasAnyOf(SaveLoadUtil::LoadDispensable<Days>(FileOfDays).value_or(Days{}), dayOf(MGTime::GetUtcTime()), 1);
}

void SeenDays::Forget() {
  SaveLoadUtil::DeleteFile(FileOfDays);
}
