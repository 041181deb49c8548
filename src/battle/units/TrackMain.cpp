/*
 * Builds the track's line by passing one list through the wheels among its direct children, in
 * child order, and then replacing the line's Positions with it.
 */
#include "battle/units/TrackMain.h"

#include "battle/units/SingleWheel.h"
#include "battle/units/Track.h"

DESCRIBE(TrackMain, engine::Component, LineRender, initTrack)

void TrackMain::onStarted() {
  if (initTrack) InitTrack();
}

void TrackMain::InitTrack() {
  std::vector<PointWheel> points;
  for (const engine::Object* const child : object().children()) {
    if (const auto wheel = child->get<SingleWheel>()) wheel->Set(points);
  }
  LineRender->Positions = std::move(points);
}
