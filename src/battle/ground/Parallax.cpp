/*
 * Moves a layer after each frame, either by a share of the camera's x or at a fixed distance from
 * the camera.
 */
#include "battle/ground/Parallax.h"

#include "battle/camera/CameraController.h"

DESCRIBE(Parallax, engine::Component, parallaxEffect, canMove, fixedInCamera)

using engine::Vec2;

void Parallax::onStarted() {
  const auto camera = CameraController::Instance();
  if (!camera) return;
  mainCam = &camera->object();
  const Vec2 seenFrom = mainCam->position(), own = object().position();
  starPos = fixedInCamera ? seenFrom.x : own.x;
  offset = {seenFrom.x - starPos, seenFrom.y - own.y};
}

void Parallax::onAfterFrame() {
  if (!mainCam) return;
  const Vec2 seenFrom = mainCam->position();
  // With an effect of 0.5 and a starPos of 4, a camera at x 10 puts the layer at 9.
  object().setPosition(canMove ? Vec2{seenFrom.x * parallaxEffect + starPos, object().position().y}
                               : seenFrom - offset);
}
