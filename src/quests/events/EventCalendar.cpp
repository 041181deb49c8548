#include "quests/events/EventCalendar.h"

#include <charconv>

#include "engine/Text.h"
#include "framework/MGTime.h"

namespace {

constexpr std::string_view LocalPrefix = "Local_";
constexpr std::int64_t Hour = MGTime::Day / 24;
constexpr std::int64_t LatestStart = 1'000'000 * MGTime::Day;  // an id may come from outside, and hold any number

// In milliseconds.
struct Window {
  std::int64_t start, length;
  int cycles;  // days after which the next group has its turn
};

std::optional<Window> GetEventTime(EEventPosition position, std::int64_t time) {
  const std::int64_t month = MGTime::StartOfMonth(time, 1);
  switch (position) {
    case EEventPosition::Weekly:
      return Window{MGTime::StartOfWeek(time, MGTime::DayOfWeek::Monday), 13 * MGTime::Day + 12 * Hour, 14};
    case EEventPosition::Monthly:
      return Window{month, MGTime::EndOfMonth(time) - month, 30};
    case EEventPosition::SecondWeekly:
      return Window{MGTime::StartOfMonth(time, 8), MGTime::Week, 7};
    case EEventPosition::ForthWeekly:
      return Window{MGTime::StartOfMonth(time, 22), MGTime::Week - 12 * Hour, 7};
    default:
      return std::nullopt;
  }
}

std::string getLocalId(std::int64_t time, const std::string& id) {
  return engine::format("{0}{1}_{2}", LocalPrefix, time, id);
}

// It is announced for three hours, and its last day is for collecting.
void setTimeEventLocal(DB_Event& event, const Window& window) {
  event.startTime = window.start;
  event.startActiveTime = 3 * Hour;
  event.endActiveTime = window.length - MGTime::Day;
  event.endPreviewTime = window.length;
}

DB_Event dated(DB_Event event, const Window& window) {
  event.id = getLocalId(window.start, event.id);
  setTimeEventLocal(event, window);
  return event;
}

}

bool EventCalendar::IsLocal(const DB_Event& event) {
  return event.id.starts_with(LocalPrefix);
}

std::vector<DB_Event> EventCalendar::Start(const WrapGroupDB_Event& groups, std::int64_t now) {
  const auto window = GetEventTime(groups.type, now);
  if (!window || groups.data.empty() || now < window->start || now >= window->start + window->length) return {};
  const auto turn = static_cast<std::size_t>(now / MGTime::Day / window->cycles);
  std::vector<DB_Event> events;
  for (const DB_Event& original : groups.data[turn % groups.data.size()].groupData) {
    DB_Event event = dated(original, *window);
    if (std::ranges::count(events, event.id, &DB_Event::id) == 0) events.push_back(std::move(event));
  }
  return events;
}

std::optional<DB_Event> EventCalendar::Recall(const std::vector<std::shared_ptr<WrapGroupDB_Event>>& all,
                                              const std::string& id) {
  if (!id.starts_with(LocalPrefix)) return std::nullopt;
  std::int64_t start = 0;
  std::from_chars(id.data() + LocalPrefix.size(), id.data() + id.size(), start);
  if (start < 1 || start > LatestStart) return std::nullopt;
  for (const auto& groups : all) {
    const auto window = GetEventTime(groups->type, start);
    if (!window) continue;
    for (const GroupDB_Event& group : groups->data) {
      for (const DB_Event& original : group.groupData) {
        if (DB_Event event = dated(original, *window); event.id == id) return event;
      }
    }
  }
  return std::nullopt;
}
