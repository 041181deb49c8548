/*
 * Turns a moment, or an id made earlier, into dated copies of event templates. A small stateless
 * class for each position gives the window around a moment. Start stamps the templates of the
 * group whose turn it is, while Recall repeats the stamping with the time read from an id and
 * compares the results. Both go through dated, so a change to how a start is found or an id is
 * built cuts off the ids that already exist.
 */
#include "quests/events/EventCalendar.h"

#include <charconv>

#include "engine/Text.h"
#include "framework/FactoryBase.h"
#include "framework/MGTime.h"

namespace {

constexpr std::string_view LocalPrefix = "Local_";
constexpr std::int64_t Hour = MGTime::Day / 24;
constexpr std::int64_t LatestStart = 1'000'000 * MGTime::Day;  // an id may come from outside, and hold any number

// In milliseconds. An event is announced for three hours, and its last day is for collecting.
struct Window {
  // startTime is a moment, the other three are spans: startPreview counts from the start,
  // endPreview back from the end.
  std::int64_t startTime, length;
  std::int64_t startPreview = 3 * Hour, endPreview = MGTime::Day;
};

// When the events of one position run.
struct IGetTimeEventLocal {
  virtual ~IGetTimeEventLocal() = default;
  virtual EEventPosition GetEventPosition() const = 0;
  virtual int GetCycles() const = 0;  // days after which the next group has its turn
  virtual Window GetEventTime(std::int64_t curTime) const = 0;
};

struct GetTimeWeeklyEventLocal : IGetTimeEventLocal {
  EEventPosition GetEventPosition() const override { return EEventPosition::Weekly; }
  int GetCycles() const override { return 14; }
  Window GetEventTime(std::int64_t curTime) const override {
    // Runs for 324 hours, or thirteen and a half days. In its second week this already gives the
    // next Monday, so a caller must not start the position again while its last events are listed.
    return {MGTime::StartOfWeek(curTime, MGTime::DayOfWeek::Monday), 2 * MGTime::Week - 12 * Hour};
  }
};
IMPLEMENTS(IGetTimeEventLocal, GetTimeWeeklyEventLocal)

struct GetTimeMonthlyEventLocal : IGetTimeEventLocal {
  EEventPosition GetEventPosition() const override { return EEventPosition::Monthly; }
  int GetCycles() const override { return 30; }
  Window GetEventTime(std::int64_t curTime) const override {
    const std::int64_t first = MGTime::StartOfMonth(curTime, 1);
    return {first, MGTime::EndOfMonth(curTime) - first};
  }
};
IMPLEMENTS(IGetTimeEventLocal, GetTimeMonthlyEventLocal)

struct GetTimeSecondWeeklyEventLocal : IGetTimeEventLocal {
  EEventPosition GetEventPosition() const override { return EEventPosition::SecondWeekly; }
  int GetCycles() const override { return 7; }
  Window GetEventTime(std::int64_t curTime) const override { return {MGTime::StartOfMonth(curTime, 8), MGTime::Week}; }
};
IMPLEMENTS(IGetTimeEventLocal, GetTimeSecondWeeklyEventLocal)

struct GetTimeForthWeeklyEventLocal : IGetTimeEventLocal {
  EEventPosition GetEventPosition() const override { return EEventPosition::ForthWeekly; }
  int GetCycles() const override { return 7; }
  Window GetEventTime(std::int64_t curTime) const override {
    return {MGTime::StartOfMonth(curTime, 22), MGTime::Week - 12 * Hour};
  }
};
IMPLEMENTS(IGetTimeEventLocal, GetTimeForthWeeklyEventLocal)

using FactoryGetTimeEventLocal = FactoryBase<EEventPosition, IGetTimeEventLocal>;

// Nothing for a position whose events only the server starts.
const IGetTimeEventLocal* calendarOf(EEventPosition position) {
  static const FactoryGetTimeEventLocal fac_GetTimeEventLocal(&IGetTimeEventLocal::GetEventPosition);
  return fac_GetTimeEventLocal.GetObj(position);
}

std::string getLocalId(std::int64_t time, const std::string& id) {
  return engine::format("{0}{1}_{2}", LocalPrefix, time, id);
}

// All times but startTime are offsets from it. A weekly window of 324 hours is active from hour 3
// to hour 300 and closes at hour 324.
void setTimeEventLocal(DB_Event& event, const Window& window) {
  event.startTime = window.startTime;
  event.startActiveTime = window.startPreview;
  event.endActiveTime = window.length - window.endPreview;
  event.endPreviewTime = window.length;
}

DB_Event dated(DB_Event event, const Window& window) {
  event.id = getLocalId(window.startTime, event.id);
  setTimeEventLocal(event, window);
  return event;
}

}

bool EventCalendar::IsLocal(const DB_Event& event) {
  return event.id.starts_with(LocalPrefix);
}

std::vector<DB_Event> EventCalendar::Start(const WrapGroupDB_Event& groups, std::int64_t now) {
  const IGetTimeEventLocal* const calendar = calendarOf(groups.type);
  if (!calendar || groups.data.empty()) return {};
  const Window window = calendar->GetEventTime(now);
  if (now < window.startTime || now >= window.startTime + window.length) return {};
  // Whole cycles since the epoch pick the group: day 19723 with a cycle of 14 gives turn 1408, and
  // of three groups the one at index 1.
  const auto turn = static_cast<std::size_t>(now / MGTime::Day / calendar->GetCycles());
  std::vector<DB_Event> events;
  for (const DB_Event& original : groups.data[turn % groups.data.size()].groupData) {
    DB_Event event = dated(original, window);
    // A template that stands twice in a group would give the same id twice, and records are kept
    // by id.
    if (std::ranges::count(events, event.id, &DB_Event::id) == 0) events.push_back(std::move(event));
  }
  return events;
}

std::optional<DB_Event> EventCalendar::Recall(const std::vector<std::shared_ptr<WrapGroupDB_Event>>& all,
                                              const std::string& id) {
  if (!id.starts_with(LocalPrefix)) return std::nullopt;
  std::int64_t start = 0;
  // Reading stops at the underscore after the number. Without digits, or with a number too big for
  // the type, start stays 0 and the id is refused.
  std::from_chars(id.data() + LocalPrefix.size(), id.data() + id.size(), start);
  if (start < 1 || start > LatestStart) return std::nullopt;
  for (const auto& groups : all) {
    const IGetTimeEventLocal* const calendar = calendarOf(groups->type);
    if (!calendar) continue;
    const Window window = calendar->GetEventTime(start);
    for (const GroupDB_Event& group : groups->data) {
      for (const DB_Event& original : group.groupData) {
        // The id names neither position nor group, so all are tried. A start that isn't the
        // position's own, such as the 10th for the window from the 8th, is stamped with another
        // start and doesn't match.
        if (DB_Event event = dated(original, window); event.id == id) return event;
      }
    }
  }
  return std::nullopt;
}
