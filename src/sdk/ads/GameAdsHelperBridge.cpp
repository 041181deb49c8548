/*
 * Turns the platform's text messages into calls on the ad manager, the SDK manager and analytics,
 * and decides whether an ad is shown when the game returns from the background. Messages arrive in
 * onMessage and fan out by name. Leaving the game stamps timeLeft; coming back measures the
 * absence against the policy and may go on to _showOpenAds. There timeLastOpenAd keeps two such
 * ads apart, while isOpenAdShowing pairs the start of an app-open ad with its end.
 */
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
  // Whole seconds are compared, so with a limit of 30 an absence of 29,999 ms counts as 29 and
  // fails, and 30,000 ms passes. A `since` of 0, for something that hasn't happened yet, lies so
  // far back that ordinary limits have passed.
  return std::abs(GameHelper::CurrentTimeMilisReal() - since) / 1000 >= seconds;
}

// The ad of the device's app-open module, as the manager's hooks want to hear of it.
AdsHelper::Ad openAd() {
  // Static, so the string outlives the call even where a view of it is kept.
  static const std::string format = formatOf(AdKind::OpenAd);
  const auto sdk = SDKManager::Instance();
  const auto ads = AdsHelper::Instance();
  return {sdk ? sdk->currPlacement : std::string_view(), format, ads ? ads->OpenAdIdAndroid : std::string_view(),
          "admob"};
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
  // The names differ, so at most one line acts on a message, and an unknown one is ignored.
  if (message == "onNotShowCMP") onNotShowCMP();
  if (message == "onCloseCMP") onCloseCMP(text);
  if (message == "requestIDFACallBack") requestIDFACallBack(text);
  if (message == "onOpenAdLoaded") AdsHelper::onAdLoadResult(openAd(), true);
  if (message == "onOpenAdLoadFail") AdsHelper::onAdLoadResult(openAd(), false);
  if (message == "onOpenAdShowed") onOpenAdShowed();
  if (message == "onOpenAdClick") onOpenAdClick();
  if (message == "onOpenAdPaid") onOpenAdPaid(text);
  if (message == "onOpenAdDismissed") onOpenAdOver(true, "");
  if (message == "onOpenAdFailedToShow") onOpenAdOver(false, text);
}

// ---- Consent

void GameAdsHelperBridge::onNotShowCMP() {
  SdkUtil::logd("GameAdsHelperBridge onNotShowCMP");
  CBRequestGDPR(0, "0");
}

void GameAdsHelperBridge::onCloseCMP(const std::string& consent) {
  // Stored before the signal goes out, so that its listeners already find the form marked as
  // shown.
  PrefsBase::setInt("mem_show_CMP", 1);
  CBRequestGDPR(1, consent);
}

void GameAdsHelperBridge::requestIDFACallBack(std::string_view description) {
  const bool isAllowed = engine::contains(description, "3");
  // An empty description leaves the stored answer as it was. Ads and attribution are started below
  // whatever the answer is.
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
  // Real time is used because game time may stand still while the game is paused for an ad.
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
  // The checks run from left to right, so TakeAppOpenTurn isn't called while the splash, a pause
  // or another ad already rules the greeting out.
  if (!ads || !sdk || !sdk->isCallShowSplash || sdk->IsPausedForAd() || ads->count4AdShowing > 0) return;
  if (!GameHelper::Instance().TakeAppOpenTurn() || ads->isShowOpenAds(false) < 1) return;
  if (!hasPassed(ads->currConfig.OpenAdDelTimeOpen, timeLastOpenAd)) return;

  // Must come before the show, because openAd() reads the placement for its reports from the SDK
  // manager.
  sdk->onChangePlacement(PLFullResume);
  const int type = ads->currConfig.OpenAdShowtype;
  const auto [first, second] = OpenAdType::PrefersOpenAd(type) ? std::pair(&showOpenAd, &showInterstitial)
                                                               : std::pair(&showInterstitial, &showOpenAd);
  // With type 2 the app-open ad is tried first and the interstitial if it fails; type 3 is the
  // reverse. Types 0, 1 and 4 have one try. When nothing was shown, the time of the last ad stays
  // and the game isn't paused.
  if (!first() && !(OpenAdType::TakesEither(type) && second())) return;
  timeLastOpenAd = GameHelper::CurrentTimeMilisReal();
  sdk->onFirstAdShow();  // one greeting is enough
  sdk->PauseGameForAd();
}

// ---- The device's app-open ad

void GameAdsHelperBridge::onOpenAdAskedFor() {
  AdsHelper::onAdLoad(openAd());
}

void GameAdsHelperBridge::onOpenAdShowed() {
  // A second report of the same showing stops here, so the start is counted once.
  if (std::exchange(isOpenAdShowing, true)) return;
  AdsHelper::onAdShowStart(openAd());
  AdsHelper::Instance()->setIsAdsShowing(true);
  SDKManager::onOpeningAdState(AD_State::AD_SHOW);
}

void GameAdsHelperBridge::onOpenAdClick() {
  if (const auto sdk = SDKManager::Instance()) sdk->onClickAd();
  AdsHelper::onAdClick(openAd());
}

void GameAdsHelperBridge::onOpenAdOver(bool wasShown, const std::string& err) {
  // Reads the flag before the next step clears it. A failure is reported even if the ad never
  // appeared, but a dismissal without a start isn't.
  if (isOpenAdShowing || !wasShown) AdsHelper::onAdShowEnd(openAd(), wasShown, err);
  if (std::exchange(isOpenAdShowing, false)) {
    // The interval now counts from the closing of the ad, replacing the time that _showOpenAds
    // took at its start.
    timeLastOpenAd = GameHelper::CurrentTimeMilisReal();
    AdsHelper::Instance()->setIsAdsShowing(false);
  }
  SDKManager::onOpeningAdState(AD_State::AD_CLOSE);
  GameHelper::loadAppOpenAd();
}

// The text is "source;unit;millionths;currency".
void GameAdsHelperBridge::onOpenAdPaid(const std::string& text) {
  std::vector<std::string> parts = engine::fieldsOf(text, ';');
  // A text with fewer fields gets empty ones, which keeps the indexes below valid.
  parts.resize(4);
  const std::string source = FIRhelper::getAdsourceAdmob(parts[0]);
  const std::string &unit = parts[1], &currency = parts[3];
  const auto micros = engine::wholeOrZero<std::int64_t>(parts[2]);
  AdsHelper::Ad ad = openAd();
  ad.adUnitId = unit;
  ad.adNetwork = source;
  // The amount goes in twice, as posted and as paid: nothing is held back for this ad.
  FIRhelper::logEventAdsPaidAdmob(ad.placement, ad.adFormat, source, unit, micros, micros, currency);
  AdsHelper::onAdImpresstion(ad, static_cast<float>(micros) / 1e9f, micros);
}
