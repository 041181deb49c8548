/*
 * Plays the chest's flight from a place in the world to the middle of its parent frame as one
 * tween sequence: sideways, then up or down, then the burst, the callback and the hiding.
 */
#include "battle/hud/DropChest.h"

#include "battle/camera/CameraController.h"
#include "engine/animation/Skeleton.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Particles.h"
#include "engine/interface/Frame.h"

DESCRIBE(DropChest, engine::Component, chest, moveXCurve, moveYCurve, appearFX, skeletonAnimation)

void DropChest::StartDropChest(engine::Vec2 worldPosition, std::function<void()> onComplete) {
  constexpr float Way = 0.7f, Burst = 1, Rest = 2;  // seconds
  const engine::Vec2 pixel = CameraController::Instance()->cameraMain->toScreen(worldPosition);
  const engine::Frame& screen = *chest->parent();
  const engine::Vec2 middle = screen.rect().size() / 2;
  // The position counts from the parent's lower left corner, so the corner's own coordinates are
  // taken off.
  chest->setPosition(screen.fromScreen(pixel) - screen.rect().min);
  chest->object().show();
  skeletonAnimation->play(0, "132", false);

  auto steps = engine::tween::sequence(*this);
  // The two moves take 0.7 seconds each, so the burst comes after 1.4 seconds, the callback after
  // 2.4 and the hiding after 4.4.
  steps.append(engine::tween::moveX(*chest, middle.x, Way).ease(moveXCurve))
      .append(engine::tween::moveY(*chest, middle.y, Way).ease(moveYCurve))
      .call([this] { appearFX->play(); })
      .wait(Burst)
      .call(std::move(onComplete))
      .wait(Rest)
      .call([this] {
        appearFX->stop();
        chest->object().hide();
      });
  sequence = steps;
}

void DropChest::onDisabled() {
  // Completed and not just stopped, because the steps still to come hold the callback and the
  // hiding of the chest.
  sequence.complete();
}
