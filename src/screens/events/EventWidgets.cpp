/*
 * Holds what the event screens share: an event's time and texts, a limited request to the server,
 * a running clock and a preview of a unit. A finished request and a change of phase both end in
 * RefreshUI, so the screens redraw themselves from the present state.
 */
#include "screens/events/EventWidgets.h"

#include "engine/animation/Skeleton.h"
#include "engine/interface/Label.h"
#include "engine/Random.h"
#include "framework/MGTime.h"
#include "framework/ui/Localized.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/UIManager.h"
#include "quests/events/EventManager.h"
#include "widgets/tanks/FigureUi.h"
#include "widgets/Waiting.h"

DESCRIBE(EventClock, engine::Component)
DESCRIBE(EventPreview, engine::Component, figure, dfPreview, performs, idleRounds, pause)

std::string EventTimeText(const DB_Event& event) {
  const std::int64_t age = MGTime::GetUtcTime() - event.startTime;
  // The three ends are counted from startTime and tried in order, and the first one not yet
  // reached is shown. With ends at 10, 50 and 60, an age of 20 reads as ending in 30, and from 60
  // on the event is over.
  const std::pair<const char*, std::int64_t> phases[]{{"Start_in_x", event.startActiveTime},
                                                      {"Time_end_in_x", event.endActiveTime},
                                                      {"Time_remain_x", event.endPreviewTime}};
  for (const auto& [key, end] : phases) {
    if (age < end) return Localized(key, TimeLeft::GreenClock(end - age));
  }
  return Localized("event_has_end");
}

std::string EventText(const DB_Event& event, std::string_view keyValue, std::string_view otherwise) {
  const std::string own = event.GetLangValue(MutilLanguage::Instance().languageCode4mutil, keyValue);
  return own.empty() ? Localized(otherwise) : engine::escapeMarkup(own);
}

void RequestEventsForScreen() {
  constexpr std::int64_t BetweenRequests = 300'000;  // ms
  EventManager& events = *EventManager::Instance();
  if (MGTime::IsRecent(events.lastTimeRequest, BetweenRequests)) return;
  // The time is noted before the answer comes, so another screen that asks meanwhile is turned
  // away. A failed request also holds back the next one for five minutes.
  events.lastTimeRequest = MGTime::GetUtcTime();
  Waiting::Begin();
  events.RequestEventOnline([](int) {
    Waiting::End();
    UIManager::Instance()->RefreshUI();
  });
}

void EventClock::Follow(const DB_Event* event) {
  // Just the times are copied, so the clock doesn't need the event to outlive this call.
  times = !event ? DB_Event()
                 : DB_Event{.startTime = event->startTime,
                            .startActiveTime = event->startActiveTime,
                            .endActiveTime = event->endActiveTime,
                            .endPreviewTime = event->endPreviewTime};
  // The status is taken over without a refresh, so onFrame reacts to later changes alone.
  status = times.GetStatus(MGTime::GetUtcTime());
  object().get<engine::Label>()->setText(EventTimeText(times));
}

void EventClock::onFrame() {
  object().get<engine::Label>()->setText(EventTimeText(times));
  const EEventStatus now = times.GetStatus(MGTime::GetUtcTime());
  // The new status is stored before the refresh, so each change refreshes the screens once and not
  // on every frame.
  if (std::exchange(status, now) != now) UIManager::Instance()->RefreshUI();
}

void EventPreview::Show(const DataTypeResource& unit) {
  // Showing the same unit again leaves its performance running. onDisabled clears the unit, so the
  // next call starts it anew.
  if (std::exchange(shown, unit) == unit) return;
  co_Intro.stop();
  try {
    figure->ShowTank(unit, 0);
  } catch (const std::exception&) {  // the server may name anything
    figure->ShowTank(dfPreview, 0);
  }
  if (performs && enabled() && figure->ske->data()) co_Intro = start(Perform());
}

engine::Routine EventPreview::Perform() {
  const engine::Ref<engine::Skeleton> ske = figure->ske;
  std::vector<std::string> moves;
  for (const auto& animation : ske->data()->animations()) moves.push_back(animation.name);
  while (!moves.empty()) {
    if (idleRounds > 0) {
      ske->play(0, "Idle", true);
      // The wait covers whole rounds: an Idle of 2 seconds and 3 rounds make 6 seconds before the
      // next move.
      co_await engine::Seconds(ske->length("Idle") * static_cast<float>(idleRounds));
    }
    const std::string move = engine::Random::shared().oneOf(moves);
    ske->play(0, move, false);
    co_await engine::Seconds(ske->length(move) + pause);
  }
}
