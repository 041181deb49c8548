#pragma once

#include <functional>

#include "engine/animation/Tween.h"
#include "framework/Singleton.h"

namespace engine {
class Camera;
class Canvas;
}

ENUM(ECameraType, MAIN = 0, UI)

// The camera that looks at the battle. This object carries it: the holder goes where the battle is, the camera itself
// only shakes about the holder's middle. How the holder moves is a component of its own beside this one.
class CameraController : public Singleton<CameraController> {
  DESCRIBED(CameraController)

  engine::Ref<engine::Camera> cameraMain;  // a child of this object, at its middle
  engine::Ref<engine::Camera> uiCamera;    // both may be missing: then the display always lies over the screen
  engine::Ref<engine::Canvas> mainCanvas;
  engine::Vec2 offsetDefault;  // from whom it follows to the middle of the screen
  float ipadScaleRate = 1;     // of the view on a boss, on squarer screens

  // The commander mode's view: half the height that is seen, and how far the holder goes to the sides.
  float commanderModeMaxFov = 40;
  float commanderDefaultFov = 30;
  float commanderModeZoomInFov = 20;
  float commanderMinX = -60;
  float commanderMaxX = 60;

  float SmoothTime() const { return smoothTime; }
  engine::Vec2 Offset() const { return offset; }
  engine::Ref<engine::Object> Target() const { return target; }
  bool IsIntro() const { return isIntro; }  // a scripted move is running, and nothing else moves the camera

  // Follows an object, or nothing. A size of -1 and an offset of zero stand for the default ones.
  void SetTargetFollow(const engine::Ref<engine::Object>& _target, float valueOrtho, engine::Vec2 offSetMove);
  // A new shake takes the place of the one that runs.
  void ShakeCamera(float dur, float stre, int vib, int randness, bool smooth, bool _continute);
  // Goes to a boss, stays while it shows itself, and comes back. Meanwhile the battle waits.
  void IntroBoss(const engine::Ref<engine::Object>& _target, float _orthoSize, float _duration, float _introDuration,
                 std::function<void()> cb);
  void MoveCameraMain(float dur, engine::Vec2 to, std::function<void()> onDone);
  // A size of -1 means that of the commander mode. FocusOnMainGameTween leaves the camera to the script until
  // SetIntro(false).
  void FocusOnPlayerBaseTween(engine::Vec2 focusPoint, float duration, float valueZoom);
  void FocusOnMainGameTween(engine::Vec2 focusPoint, float duration, bool mainGamePlay, float valueZoom);
  // From now on fingers push and pinch the view.
  void SetCustomCameraMover();

  // Whether a place lies beyond an edge of the screen that is moved by the offset; never in the commander mode.
  static bool IsOutOfScreen(float dx, float _offsetLeft, float _offsetRight);
  static bool IsOutOfScreenLeft(float dx, float _offsetLeft);
  // The size at which the screen is so many units wide.
  float ConvertOrthoSize(float width) const;

  void ResetPosDefault();
  // Puts the camera back as it was at the start, and stops whatever moves it.
  void ResetDefault();
  void SetIntro(bool value) { isIntro = value; }
  void SetSmoothTime(float _smoothTime) { smoothTime = _smoothTime; }
  engine::Ref<engine::Camera> getCam(ECameraType t) const { return t == ECameraType::MAIN ? cameraMain : uiCamera; }

  void SetOverlay(bool overlay);  // the display lies over the screen, or stands before its own camera
  void onStarted() override;

 private:
  engine::Routine ShowBoss(engine::Ref<engine::Object> boss, float size, float duration, float introDuration,
                           std::function<void()> cb);
  void ComeBack(engine::Vec2 place, float duration, std::function<void()> cb);
  void Focus(engine::Vec2 focusPoint, float duration, float size);
  void RemoveBehaviors();

  engine::Vec2 posDefault;
  float orthoDefault = 20;
  engine::Vec2 offset;
  float smoothTime = 0.1f;  // seconds
  engine::Ref<engine::Object> target;
  bool isIntro = false;

  engine::Tween TW_Shaking;
  engine::RoutineHandle introducing;
  engine::Tween zoom, way;  // of the scripted move
};
