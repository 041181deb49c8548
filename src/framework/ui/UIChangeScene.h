#pragma once

#include "engine/animation/Easing.h"
#include "engine/animation/Tween.h"
#include "engine/PerRun.h"
#include "framework/ui/UIBase.h"

namespace engine {
class Frame;
}

// The curtain. It closes, the caller does its work behind it, and it opens again; in real time, so that a paused game
// can't get stuck behind it.
class UIChangeScene : public UIBase {
  DESCRIBED(UIChangeScene)

  engine::Ref<engine::Object> objInteracable;  // catches every touch while the curtain moves
  float durationAction = 0.5f;                 // seconds of one slide
  float durationWait = 0.3f;                   // seconds between closing and opening
  engine::Ref<engine::Frame> imgLeft, imgRight;
  engine::Easing easeClose = engine::Easing::InQuad;  // on the way out
  engine::Easing easeOpent = engine::Easing::OutQuad;

  std::function<void()> onWait;
  // Runs once, when the curtain has opened.
  static engine::PerRun<std::function<void()>> OnHide;

  void Show(std::function<void()> onHideDone = {}) override;
  void Hide(bool hasShowOutAnim = false) override;
  void onCreated() override;
  void onDisabled() override;

 private:
  engine::Sequence Slide(float from, float to, engine::Easing ease);
  void OnClose();
  void OnOpent();

  engine::Tween running;
};
