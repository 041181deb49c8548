#include "sdk/ads/GameAdsHelperBridge.h"

#include "engine/Numbers.h"
#include "engine/Text.h"
#include "platform/Utilities.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/OpenAdType.h"
#include "sdk/analytics/AppsFlyerHelperScript.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(GameAdsHelperBridge, engine::Component)

namespace {

// A clock that was set back holds nothing up.
bool hasPassed(int seconds, std::int64_t since) {
  return std::abs(GameHelper::CurrentTimeMilisReal() - since) / 1000 >= seconds;
}

bool showOpenAd() {
  if (GameHelper::showAppOpenAd()) return true;
  GameHelper::loadAppOpenAd();  // for the next time
  return false;
}

bool showInterstitial() {
  return AdsHelper::Instance()->showFull(PLFullResume, GameRes::LevelCommon(), {}, SDKManager::onOpeningAdState);
}

}

void GameAdsHelperBridge::onCreated() {
  engine::Utilities::heard->add(this, &GameAdsHelperBridge::onMessage);
}

void GameAdsHelperBridge::onMessage(const std::string& message, const std::string& text) {
  const auto sdk = SDKManager::Instance();
  if (message == "onNotShowCMP") onNotShowCMP();
  if (message == "onCloseCMP") onCloseCMP(text);
  if (message == "requestIDFACallBack") requestIDFACallBack(text);
  if (message == "onOpenAdClick" && sdk) sdk->onClickAd();
  if (message == "onOpenAdPaid") onOpenAdPaid(text);
  if (message == "onOpenAdDismissed" || message == "onOpenAdFailedToShow") onOpenAdOver();
  if (message == "onOpenAdShowed" && !std::exchange(isOpenAdShowing, true)) {
    AdsHelper::Instance()->setIsAdsShowing(true);
    SDKManager::onOpeningAdState(AD_State::AD_SHOW);
  }
}

// ---- Consent

void GameAdsHelperBridge::onNotShowCMP() {
  SdkUtil::logd("GameAdsHelperBridge onNotShowCMP");
  CBRequestGDPR(0, "0");
}

void GameAdsHelperBridge::onCloseCMP(const std::string& consent) {
  PrefsBase::setInt("mem_show_CMP", 1);
  CBRequestGDPR(1, consent);
}

void GameAdsHelperBridge::requestIDFACallBack(std::string_view description) {
  const bool isAllowed = engine::contains(description, "3");
  if (!description.empty()) PrefsBase::setInt("user_allow_track_ads", isAllowed ? 1 : -1);
  if (isAllowed) GameHelper::Instance().getAdsIdentify();
  AdsHelper::Instance()->initAds();
  if (const auto attribution = AppsFlyerHelperScript::Instance()) attribution->checkStartAF();
}

// ---- Coming back to the game

void GameAdsHelperBridge::onFocus(bool hasFocus) {
  if (hasFocus) gameIsBecomeActive();
}

void GameAdsHelperBridge::gameIsBecomeActive() {
  constexpr float TimeToReport = 2;  // seconds
  const auto ads = AdsHelper::Instance();
  if (!ads || ads->statuschekAdsFullCloseErr != AdsHelper::PausedByAd) return;
  engine::Delay::call(*this, TimeToReport, [this] { waitCheckAdsCloseErr(); }, engine::Clock::Real);
}

void GameAdsHelperBridge::waitCheckAdsCloseErr() {
  if (const auto ads = AdsHelper::Instance()) ads->waitStatusAdsCloseErr();
}

void GameAdsHelperBridge::onPaused(bool paused) {
  const auto ads = AdsHelper::Instance();
  if (paused) {
    timeLeft = GameHelper::CurrentTimeMilisReal();
  } else if (ads && timeLeft > 0 && hasPassed(ads->currConfig.OpenAdTimeBg, timeLeft)) {
    _showOpenAds();
  }
}

void GameAdsHelperBridge::_showOpenAds() {
  const auto ads = AdsHelper::Instance();
  const auto sdk = SDKManager::Instance();
  if (!ads || !sdk || !sdk->isCallShowSplash || sdk->IsPausedForAd() || ads->count4AdShowing > 0) return;
  if (!GameHelper::Instance().TakeAppOpenTurn() || ads->isShowOpenAds(false) < 1) return;
  if (!hasPassed(ads->currConfig.OpenAdDelTimeOpen, timeLastOpenAd)) return;

  sdk->onChangePlacement(PLFullResume);
  const int type = ads->currConfig.OpenAdShowtype;
  const auto [first, second] = OpenAdType::PrefersOpenAd(type) ? std::pair(&showOpenAd, &showInterstitial)
                                                               : std::pair(&showInterstitial, &showOpenAd);
  if (!first() && !(OpenAdType::TakesEither(type) && second())) return;
  timeLastOpenAd = GameHelper::CurrentTimeMilisReal();
  sdk->onFirstAdShow();  // one greeting is enough
  sdk->PauseGameForAd();
}

void GameAdsHelperBridge::onOpenAdOver() {
  if (std::exchange(isOpenAdShowing, false)) {
    timeLastOpenAd = GameHelper::CurrentTimeMilisReal();
    AdsHelper::Instance()->setIsAdsShowing(false);
  }
  SDKManager::onOpeningAdState(AD_State::AD_CLOSE);
  GameHelper::loadAppOpenAd();
}

// The text is "source;unit;millionths;currency".
void GameAdsHelperBridge::onOpenAdPaid(const std::string& text) {
  std::vector<std::string> parts = engine::fieldsOf(text, ';');
  parts.resize(4);
  const std::string &source = parts[0], &unit = parts[1], &currency = parts[3];
  const auto micros = engine::wholeOrZero<std::int64_t>(parts[2]);
  const auto sdk = SDKManager::Instance();
  FIRhelper::logEventAdsPaidAdmob(sdk ? sdk->currPlacement : "", formatOf(AdKind::OpenAd),
                                  FIRhelper::getAdsourceAdmob(source), unit, micros, micros, currency);
}
