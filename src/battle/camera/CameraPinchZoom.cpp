/*
 * Turns two fingers into a zoom and a push at once. The push is measured from the holder's
 * position and the fingers' middle at the start of the gesture, while the zoom adds up frame by
 * frame.
 */
#include "battle/camera/CameraPinchZoom.h"

#include "battle/camera/CameraController.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Touches.h"
#include "engine/Time.h"

DESCRIBE(CameraPinchZoom, engine::Component, orthoZoomSpeed, sensitivity)

using engine::Vec2;

void CameraPinchZoom::onCreated() {
  _cameraController = object().get<CameraController>();
}

void CameraPinchZoom::onFrame() {
  if (_cameraController->IsIntro()) return;
  const auto& touches = engine::Touches::now();
  if (touches.size() != 2) {
    _startZoom = false;
    return;
  }
  const engine::Touch &first = touches[0], &second = touches[1];
  const Vec2 middle = (first.position + second.position) / 2;
  if (!std::exchange(_startZoom, true)) {
    _initCameraPosition = object().position();
    _initCenterTouchPosition = middle;
  }

  const CameraController& view = *_cameraController;
  const float x = _initCameraPosition.x - sensitivity * (middle.x - _initCenterTouchPosition.x);
  const Vec2 goal{std::clamp(x, view.commanderMinX, view.commanderMaxX), _initCameraPosition.y};

  const Vec2 apart = second.position - first.position;
  // Takes back this frame's movement of both fingers. If they were 90 pixels apart and are now
  // 100, a speed of 0.02 changes the size by -0.2, so spreading them brings the view nearer.
  const Vec2 apartBefore = apart - second.movement + first.movement;
  engine::Camera& camera = *view.cameraMain;
  camera.size = std::clamp(camera.size + (apartBefore.length() - apart.length()) * orthoZoomSpeed,
                           view.commanderModeZoomInFov, view.commanderModeMaxFov);
  object().setPosition(
      engine::smoothDamp(object().position(), goal, velocity, view.SmoothTime(), engine::Time::frame()));
}
