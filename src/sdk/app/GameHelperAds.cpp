// What the device does for advertisements: its own app-open ad, and the question for the player's consent.
#include "engine/Object.h"
#include "engine/Text.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/GameAdsHelperBridge.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/GameHelperAndroid.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SdkUtil.h"

using engine::format;

namespace {

constexpr char KeyTracking[] = "lv_show_request_idfa";

bool ShowInterstitial(AdsHelper& ads, int flagShow, bool allow2) {
  // The low-floor manager may be absent, so it is tested here before the next line uses it.
  const bool triesLowFloor = (flagShow == 1 || flagShow == 2) && ads.adsAdmobMyLower;
  if (triesLowFloor && ads.adsAdmobMyLower->showFull(PLFullSplash, {}, SDKManager::onOpeningAdState)) return true;
  // A flagShow of 2 gives a typeShowImg of -1, and 3 gives 0.
  const FullOptions options{.typeShowImg = flagShow - 3, .isAllowShow2 = allow2};
  // The flag is tested first, so with 1 a failed low-floor ad ends the attempt, and the manager's
  // own interstitial is not asked.
  return flagShow >= 2 && ads.showFull(PLFullSplash, GameRes::LevelCommon(), options, SDKManager::onOpeningAdState);
}

}

bool GameHelper::showAppOpenAdFirst(int flagShow, bool allow2) {
  // Logs the veto before TakeAppOpenTurn sets it back; after that call the value would always be
  // true.
  SdkUtil::logd(format("ads open GameHelper showAppOpenAdFirst isAlowShowAppOpenAd={0} flagShow={1} low2={2}",
                       Instance().isAlowShowAppOpenAd, flagShow, allow2));
  const auto ads = AdsHelper::Instance();
  // The turn is taken first on purpose of order: the veto is used up even when there is no ad
  // manager or open ads are off. Moved further back, it could linger and block a later ad.
  if (!Instance().TakeAppOpenTurn() || !ads || ads->isShowOpenAds(true) < 1) return false;
  if (ShowInterstitial(*ads, flagShow, allow2)) return true;
  // showAppOpenAd takes no placement, so it is noted on the manager beforehand.
  if (const auto sdk = SDKManager::Instance()) sdk->currPlacement = PLFullSplash;
  return showAppOpenAd();
}

void GameHelper::configAppOpenAd(int timegb) {
  GameHelperAndroid::configAppOpenAd(timegb);
}
void GameHelper::loadAppOpenAd() {
  const auto ads = AdsHelper::Instance();
  if (!ads) return;
  // The bridge hears of the request only if no ad is ready yet, while the load call below goes out
  // either way.
  if (!isAppOpenAdLoaded()) GameAdsHelperBridge::onOpenAdAskedFor();
  GameHelperAndroid::loadAppOpenAd(ads->OpenAdIdAndroid);
}
bool GameHelper::isAppOpenAdLoaded() {
  return GameHelperAndroid::isAppOpenAdLoaded();
}
bool GameHelper::showAppOpenAd() {
  return GameHelperAndroid::showAppOpenAd();
}
void GameHelper::cfCheckAdErr(bool isCheck) {
  GameHelperAndroid::cfCheckAdErr(isCheck);
}

bool GameHelper::showCMP() {
  // Either mark is enough to skip the form, and the bridge is then told so, since no form will
  // appear.
  if (Instance().isShowCMP || PrefsBase::getInt("mem_show_CMP", 0) >= 1) {
    GameAdsHelperBridge::onNotShowCMP();
    return false;
  }
  // Set before the device is called, so a further call in the same run takes the path above.
  Instance().isShowCMP = true;
  GameHelperAndroid::showCMP(false);
  return true;
}

bool GameHelper::isRequestIDFA() {
  SdkUtil::logd(format("GameHelper requestIDFA lvshowrequest={0}", PrefsBase::getInt(KeyTracking, 0)));
  return false;
}
void GameHelper::requestIDFA() {
  // Only the stored number changes; isRequestIDFA logs it and answers false regardless.
  PrefsBase::setInt(KeyTracking, -1);
}
