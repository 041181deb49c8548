#pragma once

#include "battle/camera/ICameraBehavior.h"
#include "engine/Component.h"

class CameraController;

// One finger pushes the view along the lane of the commander mode.
class CameraHorizontalMover : public engine::Component, public ICameraBehavior {
  DESCRIBED(CameraHorizontalMover)

  float sensitivity = 0.15f;  // world units for a pixel

  engine::Component& CameraBehaviorComponent() override { return *this; }
  void onCreated() override;
  void onFrame() override;

 private:
  engine::Ref<CameraController> _cameraController;
  engine::Vec2 velocity;
  engine::Vec2 _newPos;     // where it is going
  bool _startMove = false;  // the finger has been on the screen before this frame
  bool shouldUpdate = false;
};
