/*
 * Declares the behaviour that follows a target, and keeps its velocity between steps so that the
 * damping carries on smoothly.
 */
#pragma once

#include "battle/camera/ICameraBehavior.h"
#include "engine/Component.h"

class CameraController;

// Keeps the camera with the player's tank.
class CameraFollow : public engine::Component, public ICameraBehavior {
  DESCRIBED(CameraFollow)

  engine::Component& CameraBehaviorComponent() override { return *this; }
  void onStarted() override;
  void onStep() override;

 private:
  engine::Ref<CameraController> _cameraController;
  engine::Vec2 velocity;
};
