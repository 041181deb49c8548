#pragma once

#include <memory>

#include "engine/Component.h"

namespace engine {
class Frame;
class Group;
class Image;
class Label;
class SceneLoad;
}

// The first picture of the game. Its bar runs for a given time, and behind it the game's scene is loaded; the splash
// ends when both are done.
class SplashLoadingCtr : public engine::Component {
  DESCRIBED(SplashLoadingCtr)

  engine::Ref<engine::Image> imgFill;
  engine::Ref<engine::Label> txtFill;    // percent
  engine::Ref<engine::Frame> rectImg;    // goes along the bar
  engine::Ref<engine::Group> groupFade;  // all of it; fades away at the end
  bool isSlide = true;                   // the bar grows in width; else its picture fills up

  // A variant of the splash that remote configuration may name. This game has only one.
  static int CFShowSplashVN();
  static void SetCFShowSplashVN(int value);

  void showLoading(float time, int scene);
  // The clock goes on, so a shorter time may end it at once.
  void updateTimeSplash(float newTime);

  void onFrame() override;

 private:
  float Share() const;
  void LetSceneEnter(std::string_view logLine);
  void ShowShare(float share);
  engine::Routine LoadScene();
  void Finish();

  std::int64_t tShow = 0;  // when it began, in Unix milliseconds
  float toTimeWait = 2;    // seconds
  float timeRun = 0;
  float kTime = 1;  // the speed of that clock
  float wFill = 0;  // the width of the full bar
  int scene = 0;    // below 1: none
  bool isLoadNext = false;
  bool mayEnter = false;  // the scene, once it is loaded
  bool isFinishSplash = false;
  std::shared_ptr<engine::SceneLoad> asyncLoadNext;
};
