#include "sdk/ads/GameAdsHelperBridge.h"

#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/analytics/AppsFlyerHelperScript.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(GameAdsHelperBridge, engine::Component)

void GameAdsHelperBridge::requestIDFACallBack(std::string_view description) {
  if (!description.empty()) PrefsBase::setInt("user_allow_track_ads", adtext::holds(description, "3") ? 1 : -1);
  AdsHelper::Instance()->initAds();
  if (const auto attribution = AppsFlyerHelperScript::Instance()) attribution->checkStartAF();
}

void GameAdsHelperBridge::gameIsBecomeActive() {
  constexpr float TimeToReport = 2;  // seconds
  const auto ads = AdsHelper::Instance();
  if (!ads || ads->statuschekAdsFullCloseErr != AdsHelper::PausedByAd) return;
  engine::Delay::call(*ads, TimeToReport, [ads] { ads->waitStatusAdsCloseErr(); }, engine::Clock::Real);
}

void GameAdsHelperBridge::onFocus(bool hasFocus) {
  if (hasFocus) gameIsBecomeActive();
}
