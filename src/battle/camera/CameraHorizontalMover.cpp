/*
 * Turns the sideways movement of a single finger into a goal within the commander bounds, and
 * eases the holder towards it while the game is being played. The easing goes on after the finger
 * has lifted.
 */
#include "battle/camera/CameraHorizontalMover.h"

#include "battle/camera/CameraController.h"
#include "data/GameManager.h"
#include "engine/interface/Touches.h"
#include "engine/Time.h"

DESCRIBE(CameraHorizontalMover, engine::Component, sensitivity)

void CameraHorizontalMover::onCreated() {
  _cameraController = object().get<CameraController>();
}

void CameraHorizontalMover::onFrame() {
  constexpr float SmoothTime = 0.3f;
  if (_cameraController->IsIntro() || GameManager::Instance()->gameState != GameState::PLAYING) return;
  const auto& touches = engine::Touches::now();
  if (touches.size() == 1) {
    shouldUpdate = true;
    // A new touch starts from where the holder is now, not from the goal of the last push.
    if (!std::exchange(_startMove, true)) _newPos = object().position();
    const float x = _newPos.x - touches.front().movement.x * sensitivity;
    _newPos.x = std::clamp(x, _cameraController->commanderMinX, _cameraController->commanderMaxX);
  } else {
    _startMove = false;
  }
  // Before the first push there is no goal to ease towards.
  if (!shouldUpdate) return;
  object().setPosition(engine::smoothDamp(object().position(), _newPos, velocity, SmoothTime, engine::Time::frame()));
}
