/*
 * Moves the holder of the battle camera, either by exchanging the behaviour components beside it
 * or by running tweens for scripted moves, and answers what is on screen. The behaviours read the
 * offset, smooth time, target and isIntro from here as they run, and they leave the holder alone
 * while isIntro is set, so that a tween can move the same object. onStarted has to come before any
 * reset or default size, since it records the values that these restore.
 */
#include "battle/camera/CameraController.h"

#include "battle/camera/CameraFollow.h"
#include "battle/camera/CameraHorizontalMover.h"
#include "battle/camera/CameraPinchZoom.h"
#include "data/GameManager.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(CameraController, engine::Component, cameraMain, uiCamera, mainCanvas, offsetDefault, ipadScaleRate,
         commanderModeMaxFov, commanderDefaultFov, commanderModeZoomInFov, commanderMinX, commanderMaxX)

using engine::Object;
using engine::Ref;
using engine::Vec2;

namespace {

constexpr float UsualSize = -1;
constexpr float UsualSmoothTime = 0.1f;

// The part of the world that is on screen. Nothing without a camera, and in the commander mode, where no place counts
// as off screen.
std::optional<engine::Rect> screen() {
  if (GameManager::Instance()->gameMode == GameMode::Commander) return std::nullopt;
  const auto controller = CameraController::Instance();
  if (!controller || !controller->cameraMain) return std::nullopt;
  return controller->cameraMain->visible();
}

}

void CameraController::onStarted() {
  posDefault = object().position();
  offset = offsetDefault;
  orthoDefault = cameraMain->size;
}

// ---- Following

void CameraController::SetTargetFollow(const Ref<Object>& _target, float valueOrtho, Vec2 offSetMove) {
  constexpr float NoOffset = 1e-5f;
  SetOverlay(true);
  cameraMain->size = valueOrtho == UsualSize ? orthoDefault : valueOrtho;
  offset = offSetMove.length() < NoOffset ? offsetDefault : offSetMove;
  target = _target;
  // The old behaviours go first, because two of them at once would both set the position of this
  // object.
  RemoveBehaviors();
  object().add<CameraFollow>();
}

void CameraController::SetCustomCameraMover() {
  // The movers added below do nothing while isIntro is set, so a scripted move that left it on
  // would leave the fingers without effect.
  isIntro = false;
  RemoveBehaviors();
  object().add<CameraHorizontalMover>();
  object().add<CameraPinchZoom>();
}

void CameraController::RemoveBehaviors() {
  for (ICameraBehavior* const behavior : object().all<ICameraBehavior>()) {
    object().remove(behavior->CameraBehaviorComponent());
  }
}

void CameraController::SetOverlay(bool overlay) {
  if (mainCanvas) mainCanvas->setOverlay(overlay);
}

// ---- Scripted moves

void CameraController::ShakeCamera(float dur, float stre, int vib, int randness, bool smooth, bool) {
  TW_Shaking.stop();
  Object& camera = cameraMain->object();
  // A shake that was cut short leaves the camera away from the holder's middle, so it is put back
  // before the next one begins.
  camera.setLocalPosition({});
  const engine::tween::Shake shake{stre, vib, static_cast<float>(randness), smooth};
  TW_Shaking = engine::tween::sequence(*this)
                   .append(engine::tween::shake(camera, dur, shake))
                   .append(engine::tween::moveLocal(camera, {}, 0.1f).ease(engine::Easing::Linear));
}

void CameraController::IntroBoss(const Ref<Object>& _target, float _orthoSize, float _duration, float _introDuration,
                                 std::function<void()> cb) {
  GameManager::Instance()->subState = SubState::INTROBOSS;
  if (SdkUtil::isiPad()) _orthoSize *= ipadScaleRate;
  introducing = start(ShowBoss(_target, _orthoSize, _duration, _introDuration, std::move(cb)));
}

engine::Routine CameraController::ShowBoss(Ref<Object> boss, float size, float duration, float introDuration,
                                           std::function<void()> cb) {
  constexpr Vec2 AboveBoss{0, 5};                    // so that the counters don't cover a tall one's health
  constexpr float SmoothTimes = 2.1f;                // after which the camera has arrived
  constexpr float Settling = 0.5f, Staying = 0.75f;  // seconds
  // Kept before the follow starts, as this is where ComeBack returns to.
  const Vec2 place = object().position();
  SetTargetFollow(boss, UsualSize, AboveBoss);
  smoothTime = duration / SmoothTimes;
  // The zoom fills the second half of the journey: with a duration of 4 it waits 2 seconds and
  // then runs for 2. The follow above has just set the default size, so it starts from there.
  zoom = engine::tween::cameraSize(*cameraMain, size, duration / 2).delay(duration / 2);
  co_await engine::Seconds(duration + Settling);
  smoothTime = UsualSmoothTime;
  co_await engine::Seconds(introDuration + Staying);
  ComeBack(place, duration, std::move(cb));
}

void CameraController::ComeBack(Vec2 place, float duration, std::function<void()> cb) {
  // CameraFollow still has the boss as its target; isIntro holds it still, or it would pull
  // against the tween that goes back.
  isIntro = true;
  way = engine::tween::move(object(), place, duration);
  zoom = engine::tween::cameraSize(*cameraMain, orthoDefault, duration).onComplete([this, cb = std::move(cb)] {
    GameManager::Instance()->subState = SubState::NONE;
    smoothTime = UsualSmoothTime;
    offset = offsetDefault;
    isIntro = false;
    // The callback runs after the defaults are restored, so a target, offset or size that it sets
    // is not overwritten.
    if (cb) cb();
  });
}

void CameraController::MoveCameraMain(float dur, Vec2 to, std::function<void()> onDone) {
  way = engine::tween::move(object(), to, dur).onComplete(std::move(onDone));
}

void CameraController::FocusOnPlayerBaseTween(Vec2 focusPoint, float duration, float valueZoom) {
  Focus(focusPoint, duration, valueZoom == UsualSize ? commanderModeZoomInFov : valueZoom);
}

void CameraController::FocusOnMainGameTween(Vec2 focusPoint, float duration, bool mainGamePlay, float valueZoom) {
  const float usual = mainGamePlay ? commanderDefaultFov : commanderModeMaxFov;
  isIntro = true;
  Focus(focusPoint, duration, valueZoom == UsualSize ? usual : valueZoom);
}

void CameraController::Focus(Vec2 focusPoint, float duration, float size) {
  zoom = engine::tween::cameraSize(*cameraMain, size, duration);
  way = engine::tween::move(object(), focusPoint, duration);
}

void CameraController::ResetPosDefault() {
  object().setPosition(posDefault);
}

void CameraController::ResetDefault() {
  // The routine is stopped along with the tweens, because it would otherwise wake later and start
  // new ones through ComeBack.
  introducing.stop();
  zoom.stop();
  way.stop();
  isIntro = false;
  ResetPosDefault();
  cameraMain->size = orthoDefault;
  offset = offsetDefault;
  smoothTime = UsualSmoothTime;
}

// ---- What is seen

bool CameraController::IsOutOfScreen(float dx, float _offsetLeft, float _offsetRight) {
  const auto seen = screen();
  // Without a view the answer is false. With a view from -20 to 20 and offsets of -1 and 1, a
  // place at 20.5 still counts as on screen and one at 21.5 does not.
  return seen && (dx < seen->min.x + _offsetLeft || dx > seen->max.x + _offsetRight);
}

bool CameraController::IsOutOfScreenLeft(float dx, float _offsetLeft) {
  const auto seen = screen();
  return seen && dx < seen->min.x + _offsetLeft;
}

float CameraController::ConvertOrthoSize(float width) const {
  // Size and visible width grow together, so their present ratio serves for another width: if a
  // size of 20 shows 80 units, a width of 40 needs a size of 10.
  return width * cameraMain->size / cameraMain->visible().size().x;
}
