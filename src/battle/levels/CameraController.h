#pragma once

#include "engine/animation/Tween.h"
#include "framework/Singleton.h"

namespace engine {
class Camera;
}

// The camera that looks at the battle.
class CameraController : public Singleton<CameraController> {
  DESCRIBED(CameraController)

  engine::Ref<engine::Camera> cameraMain;  // a child of this object, at its middle

  // A new shake takes the place of the one that runs.
  void ShakeCamera(float duration, float strength, int vibrato, int randomness, bool smooth, bool goesOn);

  // Whether a place lies beyond an edge of the screen that is moved by the offset; never in the tournament.
  static bool IsOutOfScreen(float x, float offsetLeft, float offsetRight);
  static bool IsOutOfScreenLeft(float x, float offsetLeft);

 private:
  engine::Tween TW_Shaking;
};
