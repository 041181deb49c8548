/*
 * Collects the contact points of the wheels among the direct children, in child order, and hands
 * them to the track.
 */
#include "battle/units/parts/TrackMain.h"

#include "battle/units/parts/SingleWheel.h"
#include "battle/units/parts/Track.h"

DESCRIBE(TrackMain, engine::Component, LineRender, initTrack)

void TrackMain::onStarted() {
  if (initTrack) InitTrack();
}

void TrackMain::InitTrack() {
  std::vector<PointWheel> points;
  for (const engine::Object* const child : object().children()) {
    if (const auto wheel = child->get<SingleWheel>()) wheel->Set(points);
  }
  // The whole list is replaced, so laying the track again doesn't double its points.
  LineRender->Positions = std::move(points);
  LineRender->SetLr();
}

engine::Routine TrackMain::IE_InitTrack() {
  co_await engine::Seconds(0.1f);
  InitTrack();
}
