/*
 * Runs a timed bar and, behind it, the load of the next scene. showLoading sets the time and the
 * scene; onFrame then moves the clock, starts LoadScene on the way and later lets the scene enter.
 * asyncLoadNext exists only while a load is going on and decides who ends the splash: LoadScene if
 * there is one, else onFrame when the time is up.
 */
#include "sdk/prompts/SplashLoadingCtr.h"

#include "engine/animation/Tween.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Numbers.h"
#include "engine/Scenes.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(SplashLoadingCtr, engine::Component, imgFill, txtFill, rectImg, groupFade, isSlide)

namespace {

// The bar is quick up to here, and then takes its time.
constexpr float QuickShare = 0.9f, QuickTime = 0.75f;

constexpr int LoadAt = 20;   // percent at which the scene's load begins
constexpr int EnterAt = 85;  // and from which it may take the place of this one

// The marker goes from x 30 at the start to 790 at the full bar.
constexpr float MarkerStart = 30, MarkerWay = 760;

}

int SplashLoadingCtr::CFShowSplashVN() {
  return PrefsBase::getInt("cf_show_splash_vn", 0);
}
void SplashLoadingCtr::SetCFShowSplashVN(int value) {
  PrefsBase::setInt("cf_show_splash_vn", value);
}

void SplashLoadingCtr::showLoading(float time, int scene) {
  this->scene = scene;
  // At least one second, because Share divides by parts of this time.
  toTimeWait = std::max(time, 1.f);
  tShow = SdkUtil::CurrentTimeMilis();
  SDKManager::Instance()->isAllowShowFirstOpen = false;
  SDKManager::Instance()->onChangePlacement("splash");
  const engine::Frame& bar = imgFill->frame();
  // The gap to the left of the bar is left free on the right too: a parent 800 wide and a bar at
  // 20 give 760.
  wFill = bar.parent()->size().x - 2 * bar.position().x;
  ShowShare(0);
}

void SplashLoadingCtr::updateTimeSplash(float newTime) {
  // Anything under 2 becomes 1, so 1.9 gives one second while 2 stays as it is.
  toTimeWait = newTime < 2 ? 1 : newTime;
}

float SplashLoadingCtr::Share() const {
  // With a wait of 4 seconds, the first 90 percent take 3 seconds and the last 10 take 1; after
  // 3.5 seconds the share is 0.95.
  const float timestep1 = QuickTime * toTimeWait, timestep2 = toTimeWait - timestep1;
  if (timeRun <= timestep1) return QuickShare * timeRun / timestep1;
  return std::min(QuickShare + (1 - QuickShare) * (timeRun - timestep1) / timestep2, 1.f);
}

void SplashLoadingCtr::ShowShare(float share) {
  // The text stops at 99 while the scene is still loading, even if the bar is full.
  const int most = asyncLoadNext ? 99 : 100;
  isSlide ? imgFill->frame().setWidth(wFill * share) : imgFill->setFill(share);
  txtFill->setText(std::to_string(std::min(engine::toInt(share * 100), most)) + "%");
  rectImg->setX(MarkerStart + MarkerWay * share);
}

void SplashLoadingCtr::onFrame() {
  if (isFinishSplash) return;
  // The pointer needs no check here: mayEnter is set only during a load, and LoadScene stops this
  // method before it drops the pointer.
  const bool isSceneLate = mayEnter && !asyncLoadNext->done();
  if (isSceneLate && kTime == 1) SdkUtil::logd("splash loading 10");
  // While a scene that may enter isn't ready, the clock runs at three quarters of its speed. The
  // old value lets the line above log only the moment of slowing down.
  kTime = isSceneLate ? 0.75f : 1;
  timeRun += engine::Time::frame() * kTime;
  ShowShare(Share());

  isFinishSplash = timeRun >= toTimeWait;
  if (isFinishSplash) SDKManager::Instance()->isAllowShowFirstOpen = true;
  const int percent = engine::toInt(Share() * 100);
  // When the bar ends before the scene has begun to load, the load begins now.
  if (!isLoadNext && (percent >= LoadAt || isFinishSplash)) {
    isLoadNext = true;
    if (scene >= 1) start(LoadScene());
  }
  if (asyncLoadNext) {
    // The end of the bar lies above this limit too, so a load under way is released at the latest
    // in the last frame that gets this far.
    if (percent >= EnterAt) LetSceneEnter(isFinishSplash ? "splash loading 2" : "splash loading 1");
  } else if (isFinishSplash) {
    Finish();
  }
}

void SplashLoadingCtr::LetSceneEnter(std::string_view logLine) {
  // Only the first call logs and releases the scene; onFrame comes here again on each later frame.
  if (std::exchange(mayEnter, true)) return;
  SdkUtil::logd(logLine);
  asyncLoadNext->hold(false);
}

engine::Routine SplashLoadingCtr::LoadScene() {
  SdkUtil::logd("splash loading 0");
  asyncLoadNext = engine::Scenes::loadInBackground(scene);
  // Held from the start, so that the scene can't take over before LetSceneEnter releases it.
  asyncLoadNext->hold(true);
  co_await engine::Until([this] { return asyncLoadNext->done(); });
  SdkUtil::logd(engine::format("splash loading 3={0}", SdkUtil::CurrentTimeMilis() - tShow));
  // The order matters: onFrame has to stop before the pointer is dropped, since it would still
  // read it, and the pointer has to be gone before ShowShare, or the text would stay at 99.
  isFinishSplash = true;
  asyncLoadNext = nullptr;
  ShowShare(1);
  co_await engine::Seconds(0.01f);
  Finish();
}

void SplashLoadingCtr::Finish() {
  constexpr float Away = 0.9f;     // seconds
  constexpr float Unseen = 0.01f;  // alpha
  // Told before the fade begins, while the splash still covers what is under it.
  SDKManager::Instance()->onSplashFinishLoding(true);
  if (scene < 1) return object().destroy();  // there is nothing to fade into
  object().moveToEnd();
  // Nothing under it can be pressed before it can be seen.
  const auto uncover = [this] { groupFade->touchable = groupFade->alpha() > Unseen; };
  engine::tween::fade(*groupFade, 0, Away).onStep(uncover).onComplete([this] { object().destroy(); });
}
