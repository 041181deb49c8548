/*
 * Shakes the battle's camera and tells whether a place lies outside what it shows. Both tests ask
 * the same helper for the visible rectangle; where it gives none, they answer no.
 */
#include "battle/levels/CameraController.h"

#include "engine/drawing/Camera.h"
#include "framework/GameManager.h"

DESCRIBE(CameraController, engine::Component, cameraMain)

namespace {

// What the battle shows; nothing while no camera looks at it, and the tournament is everywhere.
std::optional<engine::Rect> screen() {
  if (GameManager::Instance()->gameMode == GameMode::Commander) return std::nullopt;
  const auto controller = CameraController::Instance();
  if (!controller || !controller->cameraMain) return std::nullopt;
  return controller->cameraMain->visible();
}

}

void CameraController::ShakeCamera(float duration, float strength, int vibrato, int randomness, bool smooth, bool) {
  TW_Shaking.stop();
  engine::Object& camera = cameraMain->object();
  const engine::tween::Shake shake{strength, vibrato, static_cast<float>(randomness), smooth};
  // The last step takes the camera back to the middle of its parent within 0.1 s. That also makes
  // up for an earlier shake that was stopped halfway.
  TW_Shaking = engine::tween::sequence(*this)
                   .append(engine::tween::shake(camera, duration, shake))
                   .append(engine::tween::moveLocal(camera, {}, 0.1f).ease(engine::Easing::Linear));
}

bool CameraController::IsOutOfScreen(float x, float offsetLeft, float offsetRight) {
  const auto seen = screen();
  // With the left edge at -10 and an offset of -2, -11 still counts as inside and -13 doesn't.
  return seen && (x < seen->min.x + offsetLeft || x > seen->max.x + offsetRight);
}

bool CameraController::IsOutOfScreenLeft(float x, float offsetLeft) {
  const auto seen = screen();
  return seen && x < seen->min.x + offsetLeft;
}
