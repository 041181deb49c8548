#pragma once

#include "battle/camera/ICameraBehavior.h"
#include "engine/Component.h"

class CameraController;

// Two fingers pinch the view of the commander mode, and push it.
class CameraPinchZoom : public engine::Component, public ICameraBehavior {
  DESCRIBED(CameraPinchZoom)

  float orthoZoomSpeed = 0.02f;  // of the camera's size, for a pixel
  float sensitivity = 0.1f;      // world units for a pixel

  engine::Component& CameraBehaviorComponent() override { return *this; }
  void onCreated() override;
  void onFrame() override;

 private:
  engine::Ref<CameraController> _cameraController;
  bool _startZoom = false;
  engine::Vec2 _initCameraPosition;
  engine::Vec2 _initCenterTouchPosition;
  engine::Vec2 velocity;
};
