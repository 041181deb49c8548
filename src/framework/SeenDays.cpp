#include "framework/SeenDays.h"

#include <algorithm>

#include "framework/MGTime.h"
#include "framework/store/SaveLoadUtil.h"

namespace {

constexpr char FileOfDays[] = "days.seen";

using Days = std::vector<int>;  // counted from 1970; that of the last start comes last

int dayOf(std::int64_t time) {
  return static_cast<int>(time / MGTime::Day);
}

bool hasAnyOf(const Days& seen, int first, int count) {
  return std::ranges::any_of(seen, [=](int day) { return first <= day && day < first + count; });
}

}

SeenDays::Turn SeenDays::AddToday(std::int64_t timeLogin) {
  const std::int64_t now = MGTime::GetUtcTime();
  const int monday = dayOf(MGTime::StartOfWeek(now, MGTime::DayOfWeek::Monday));
  Days seen = SaveLoadUtil::LoadData<Days>(FileOfDays).value_or(Days{dayOf(timeLogin)});
  const std::int64_t lastStart = seen.empty() ? timeLogin : seen.back() * MGTime::Day;

  const bool isNewDay = lastStart < now && MGTime::IsNewDay(lastStart) && !hasAnyOf(seen, dayOf(now), 1);
  const bool isNewWeek = isNewDay && MGTime::IsNewWeek(lastStart) && !hasAnyOf(seen, monday, 7);
  std::erase(seen, dayOf(now));
  seen.push_back(dayOf(now));
  SaveLoadUtil::SaveData(seen, FileOfDays);
  return {isNewDay, isNewWeek};
}

bool SeenDays::HasToday() {
  return hasAnyOf(SaveLoadUtil::LoadData<Days>(FileOfDays).value_or(Days{}), dayOf(MGTime::GetUtcTime()), 1);
}

void SeenDays::Forget() {
  SaveLoadUtil::DeleteFile(FileOfDays);
}
