/*
 * Eases the holder in each step towards the target's position plus the controller's offset. With
 * no target, or during a scripted move, it leaves the position alone and only takes the overlay
 * off.
 */
#include "battle/camera/CameraFollow.h"

#include "battle/camera/CameraController.h"
#include "engine/Time.h"

DESCRIBE(CameraFollow, engine::Component)

void CameraFollow::onStarted() {
  _cameraController = object().get<CameraController>();
}

void CameraFollow::onStep() {
  const auto target = _cameraController->Target();
  if (!target || _cameraController->IsIntro()) return _cameraController->SetOverlay(false);
  const engine::Vec2 goal = target->position() + _cameraController->Offset();
  const float smoothTime = _cameraController->SmoothTime();
  object().setPosition(engine::smoothDamp(object().position(), goal, velocity, smoothTime, engine::Time::step()));
}
