#pragma once

#include "engine/Component.h"

class Track;

// Lays a caterpillar track over the wheels below its object. The track runs through them in their order, and from the
// last one back to the first: an end wheel on the left, those on the ground, the right end, and what carries it above.
class TrackMain : public engine::Component {
  DESCRIBED(TrackMain)

  engine::Ref<Track> LineRender;
  bool initTrack = true;  // before the first frame

  void onStarted() override;
  void InitTrack();
  engine::Routine IE_InitTrack();  // a moment later
};
