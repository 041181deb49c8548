#pragma once

#include "engine/drawing/Graphic.h"

namespace engine {

class Camera;

// Everything that is to be seen, and how a picture of it comes about.
class Stage {
 public:
  // The graphics that stand in no group.
  static GraphicList& graphics();
  // The cameras that are enabled, in no order.
  static std::vector<Camera*>& cameras();
  // What the cameras see, and above it what lies on the screen.
  static void draw(Painter& painter);
};

}
