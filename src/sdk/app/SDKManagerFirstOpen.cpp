// The ad that may come once a run, around the end of the splash. The game stands still behind it.
#include "engine/interface/Touches.h"
#include "engine/Object.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/OpenAdType.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SdkUtil.h"

using engine::format;
using engine::Time;

namespace {

constexpr float Stopped = 10'000;  // the clock's value when no trigger is to fire any more
// With this OpenAdIsShowFirstOpen, an ad that isn't ready when the splash ends may still come later.
constexpr int AlsoLater = 2;

}

void SDKManager::GateFirstOpen() {
  const auto ads = AdsHelper::Instance();
  if (!ads || ads->isShowOpenAds(true) < AlsoLater) tcheckFirstShow = Stopped;
}

void SDKManager::checShowFirst() {
  const int firstSession = PrefsBase::getInt("cf_show_first_open", 1);
  SdkUtil::logd(
      format("sdkmanager checShowFirst onfn loading isfirst={0}, counSessionGame={1}", firstSession, counSessionGame));
  if (counSessionGame >= firstSession) doShowFirst(false, false);
  const auto ads = AdsHelper::Instance();
  if (ads && ads->currConfig.OpenAdIsShowFirstOpen != AlsoLater) isAllowShowFirstOpen = false;
}

// ---- An ad that gets ready late

void SDKManager::WatchFirstOpen() {
  constexpr float Every = 0.5f;  // seconds
  const auto ads = AdsHelper::Instance();
  if (!ads) return;
  const float wait = std::min(static_cast<float>(ads->currConfig.OpenAdTimeWaitShowFirst), Stopped);
  if (tcheckFirstShow >= wait) return;
  tcheckFirstShow += Time::scale() > 0 ? Time::frame() : Time::realFrame();
  if (ads->isShowFulled) {
    tcheckFirstShow = Stopped;
    return;
  }
  const bool isTimeUp = tcheckFirstShow >= wait;
  if (tcheckFirstShow - tpreCheck < Every && !isTimeUp) return;
  tpreCheck = tcheckFirstShow;
  if (isAllowShowFirstOpen) TriggerFirstOpen(*ads, isTimeUp);
}

void SDKManager::TriggerFirstOpen(const AdsHelper& ads, bool isTimeUp) {
  constexpr float Patience = 12;  // seconds for which an app-open ad is preferred to a ready interstitial
  const ObjectAdsCf& policy = ads.currConfig;
  const bool takesEither = OpenAdType::TakesEither(policy.OpenAdShowtype);
  const bool hasInterstitial = ads.isFull4Show(PLFullSplash, true);
  if (!OpenAdType::PrefersOpenAd(policy.OpenAdShowtype)) {
    if (hasInterstitial) return AnnounceFirstOpen();
    if (isTimeUp && takesEither) FireFirstOpen(4);
  } else if (GameHelper::isAppOpenAdLoaded()) {
    FireFirstOpen(1);
  } else if (takesEither && isTimeUp) {
    FireFirstOpen(2);
  } else if (takesEither && tcheckFirstShow >= Patience && hasInterstitial) {
    FireFirstOpen(3);
  }
}

// The player is in the game by now, so he gets a second's warning.
void SDKManager::AnnounceFirstOpen() {
  tcheckFirstShow = Stopped;
  stateShowFirstAds = 1;
  timeCount4ShowFirstAds = 0;
  ShowWaitOverlay(true);
  Freeze();
  SdkUtil::logd("sdkmanager wait show first ok");
}

void SDKManager::CountDownFirstOpen() {
  if (stateShowFirstAds == 1 && (timeCount4ShowFirstAds += Time::realFrame()) >= 1) FireFirstOpen(5);
}

void SDKManager::FireFirstOpen(int trigger) {
  tcheckFirstShow = Stopped;
  stateShowFirstAds = 0;
  SdkUtil::logd(format("sdkmanager doShowFirst Update{0}", trigger));
  doShowFirst(false, false);
}

// ---- Showing it

bool SDKManager::doShowFirst(bool isSetAllowShowFirst, bool isAllow) {
  constexpr int NoSecondAd = AdsHelper::NoSecondAd;
  SdkUtil::logd(format("sdkmanager doShowFirst isSetAllowShowFirst={0}, isAllow={1}, isAdsShowFirsted={2}",
                       isSetAllowShowFirst, isAllow, isAdsShowFirsted));
  const auto ads = AdsHelper::Instance();
  const bool isRemoved = AdsHelper::isRemoveAds(0);
  if (isRemoved) isAllowShowFirstOpen = false;
  if (!isAdsShowFirsted) return false;
  if (isRemoved || !ads || ads->isShowFulled) {
    ResumeGame();
    return false;
  }

  if (isSetAllowShowFirst) isAllowShowFirstOpen = isAllow;
  const int logic = ads->isNewlogFirtOpen;
  const bool allow2 = logic < NoSecondAd && counSessionGame >= PrefsBase::getInt("cf_ss_show2_first", 1000);
  const bool isShown =
      logic >= 0 && GameHelper::showAppOpenAdFirst(logic < NoSecondAd ? logic : logic - NoSecondAd, allow2);
  SdkUtil::logd(format("sdkmanager doShowFirst {0}show newlogic={1}", isShown ? "" : "not ", logic));
  if (isShown) {
    onFirstAdShow();
    PauseGameForAd();
  } else {
    ResumeGame();
  }
  return isShown;
}

void SDKManager::onFirstAdShow() {
  tcheckFirstShow = Stopped;
  isAdsShowFirsted = false;
}

void SDKManager::onOpeningAdState(AD_State state) {
  const auto self = Instance();
  if (self && state == AD_State::AD_SHOW) self->HideWaitOverlay();
  if (self && IsFinal(state)) self->ResumeGame();
}

// ---- The game behind it

void SDKManager::Freeze() {
  if (!scaleBeforeAd) scaleBeforeAd = Time::scale();
  Time::setScale(0);
}

void SDKManager::PauseGameForAd() {
  flagTimeScale = 1;
  Freeze();
  CBPauseGame(true);
}

// A battle that the player had paused stays paused.
void SDKManager::ResumeGame() {
  HideWaitOverlay();
  const std::optional<float> before = std::exchange(scaleBeforeAd, {});
  if (before && Time::scale() == 0) Time::setScale(*before);
  if (std::exchange(flagTimeScale, 0) > 0) CBPauseGame(false);
}

// An ad may never report its end. A touch then frees the game.
void SDKManager::ReleaseFrozenGame() {
  constexpr int Frames = 200;
  if (flagTimeScale <= 0 || Time::scale() > 0) return;
  if (++flagTimeScale <= Frames || engine::Touches::now().empty()) return;
  SdkUtil::logd("sdkmanager ads flagTimeScale resumegame");
  ResumeGame();
}

// ---- The overlay

void SDKManager::showWaitCommon() {
  ShowWaitOverlay(false);
}

void SDKManager::ShowWaitOverlay(bool announcesAd) {
  if (!PopupShowFirstAds) return;
  if (const auto& parts = PopupShowFirstAds->children(); parts.size() > 1) parts[1]->setActive(announcesAd);
  PopupShowFirstAds->moveToEnd();
  PopupShowFirstAds->show();
}

void SDKManager::HideWaitOverlay() {
  if (PopupShowFirstAds) PopupShowFirstAds->hide();
}

// ---- The ad manager's overlay

void SDKManager::showWait4ShowFull() {
  constexpr float Longest = 1.05f;  // seconds
  const auto ads = AdsHelper::Instance();
  if (!Instance() || !ads || !ads->obWaitAd) return;
  Instance()->tShowWaitShowfull = Longest;
  ads->obWaitAd->show();
}

// In real time: over a game that stands still, an ad that never comes would else block the screen for good.
void SDKManager::CountDownWaitShowFull() {
  if (tShowWaitShowfull > 0 && (tShowWaitShowfull -= Time::realFrame()) <= 0) closeWaitShowFull();
}

void SDKManager::closeWaitShowFull() {
  if (const auto self = Instance()) self->tShowWaitShowfull = 0;
  if (const auto ads = AdsHelper::Instance(); ads && ads->obWaitAd) ads->obWaitAd->hide();
}
