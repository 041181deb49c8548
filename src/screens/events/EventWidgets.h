#pragma once

#include "engine/Component.h"
#include "records/tables/DB_Event.h"

namespace engine {
class Label;
}
class FigureUi;

// When an event starts, ends or closes, whichever comes next.
std::string EventTimeText(const DB_Event& event);

// The event's own text in the player's language, as plain text; else the game's text of that key.
std::string EventText(const DB_Event& event, std::string_view keyValue, std::string_view otherwise);

// Asks the server for events behind the loading screen and refreshes all screens, unless one has asked a moment ago.
void RequestEventsForScreen();

// Keeps a label on an event's time. When the event enters its next phase, the screens are refreshed.
class EventClock : public engine::Component {
  DESCRIBED(EventClock)

  void Follow(const DB_Event* event);  // or none, which reads as over
  void onFrame() override;

 private:
  DB_Event times;  // only those
  EEventStatus status = EEventStatus::Close;
};

// The tank or boss that an event shows.
class EventPreview : public engine::Component {
  DESCRIBED(EventPreview)

  engine::Ref<FigureUi> figure;
  DataTypeResource dfPreview;  // stands in for a unit that the game doesn't know
  bool performs = false;       // a boss shows its moves, at random
  int idleRounds = 0;          // between two moves,
  float pause = 0;             // or so many seconds of standing still

  void Show(const DataTypeResource& unit);
  void ShowDefault() { Show(dfPreview); }
  void onDisabled() override { shown.reset(); }

 private:
  engine::Routine Perform();

  std::optional<DataTypeResource> shown;
  engine::RoutineHandle co_Intro;
};
