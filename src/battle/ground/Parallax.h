#pragma once

#include "engine/Component.h"

// A layer of scenery that scrolls slower than the world: the farther away, the slower.
class Parallax : public engine::Component {
  DESCRIBED(Parallax)

  float parallaxEffect = 0;    // 0: it stands in the world; 1: it goes with the camera
  bool canMove = true;         // or else it keeps its place on the screen, upward too
  bool fixedInCamera = false;  // begins where the camera is

  void onStarted() override;
  void onAfterFrame() override;

 private:
  engine::Ref<engine::Object> mainCam;
  float starPos = 0;
  engine::Vec2 offset;  // from here to the camera
};
