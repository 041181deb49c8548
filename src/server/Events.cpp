#include "server/Events.h"

#include "engine/Content.h"
#include "engine/Preferences.h"
#include "engine/Text.h"
#include "records/tables/DB_Event.h"

namespace server {

namespace {

using namespace std::chrono;

ENUM(Every, Day, Week, Month, Year, NewPlayer)

// When an event runs. Days are those of UTC, and `firstDay` counts from 1 within the period.
struct EventPlan {
  DESCRIBED(EventPlan)
  Every every = Every::Month;
  int month = 1;  // of a yearly one
  int firstDay = 1;
  int days = 0;           // 0: to the end of its month
  int daysToCollect = 0;  // after its end
  std::shared_ptr<DB_Event> event;
};
DESCRIBE(EventPlan, void, every, month, firstDay, days, daysToCollect, event)

struct EventTable {
  DESCRIBED(EventTable)
  std::vector<EventPlan> plans;
};
DESCRIBE(EventTable, void, plans)

sys_days dayOf(std::int64_t time) {
  return floor<days>(sys_time<milliseconds>(milliseconds(time)));
}

sys_days startOfPeriod(const EventPlan& plan, sys_days today, sys_days firstSeen) {
  const year_month_day date(today);
  switch (plan.every) {
    case Every::Day:  // the last day of a month has no event, as no sugar falls: it gets the day before, which is over
      return std::min(today, sys_days(date.year() / date.month() / last) - days(1));
    case Every::Week:
      return today - (weekday(today) - Monday);
    case Every::Month:
      return date.year() / date.month() / 1;
    case Every::Year:
      return date.year() / plan.month / 1;
    default:
      return firstSeen;
  }
}

// The run of the period that holds today. It may be over, or still to come.
DB_Event runOf(const EventPlan& plan, sys_days today, sys_days firstSeen) {
  const sys_days start = startOfPeriod(plan, today, firstSeen) + days(plan.firstDay - 1);
  const year_month_day date(start);
  const days length = plan.days > 0 ? days(plan.days) : sys_days(date.year() / date.month() / last) + days(1) - start;
  DB_Event event = *plan.event;
  event.id =
      engine::format("{0}_{1}-{2:00}-{3:00}", event.id, int(date.year()), unsigned(date.month()), unsigned(date.day()));
  event.startTime = milliseconds(start.time_since_epoch()).count();
  event.endActiveTime = milliseconds(length).count();
  event.endPreviewTime = milliseconds(length + days(plan.daysToCollect)).count();
  return event;
}

// The game finds an event by its kind and position, so two such must never run at once.
bool clash(const DB_Event& a, const DB_Event& b) {
  return a.name == b.name && a.position == b.position && a.startTime < b.CloseTime() && b.startTime < a.CloseTime();
}

}

Events::Events(const std::filesystem::path& folder, Routes& routes) : firstSeenByUserId(folder / "events.json") {
  routes["event/list"] = std::bind_front(&Events::List, this);
}

std::string Events::List(const Request& request) {
  if (engine::Preferences::shared().readInt("local_server_events", 1) == 0) return "[]";
  const std::string userId = request.UserId();
  if (!firstSeenByUserId.Read().contains(userId))
    firstSeenByUserId.Write([&](auto& all) { all[userId] = request.now; });
  const sys_days firstSeen = dayOf(firstSeenByUserId.Read().at(userId));

  std::vector<DB_Event> events;
  const auto table = engine::Content::record<EventTable>("Server/Events");
  for (const EventPlan& plan : table->plans) {
    const DB_Event event = runOf(plan, dayOf(request.now), firstSeen);
    if (std::ranges::none_of(events, std::bind_front(clash, event))) events.push_back(event);
  }
  std::erase_if(events, [&](const DB_Event& event) { return event.GetStatus(request.now) == EEventStatus::Close; });
  return ToText(events);
}

}
