// What the adapters report of each ad, and the count of the ads that cover the screen.
#include "engine/Owned.h"
#include "engine/Text.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/AdsProcessCB.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/analytics/LogEventManager.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"

using engine::format;

namespace {

using Ad = AdsHelper::Ad;
using Starts = std::map<std::string, std::int64_t>;

// The placement is left out, so loads of one ad unit for two placements share a key. showKey is
// the other way round: it has the placement but not the unit.
std::string loadKey(const Ad& ad) {
  return format("{0}_{1}_{2}", ad.adFormat, ad.mediation, ad.adUnitId);
}

std::string showKey(const Ad& ad) {
  return format("{0}_{1}_{2}", ad.placement, ad.adFormat, ad.mediation);
}

void begin(Starts& starts, const std::string& key, std::string_view hook, const Ad& ad) {
  adLog("ads {0} pl={1} adformat={2} adplatform={3} id={4}", hook, ad.placement, ad.adFormat, ad.mediation,
        ad.adUnitId);
  // emplace keeps an existing entry, so a second start under the same key is logged, and the time
  // goes on counting from the first.
  if (!starts.emplace(key, SdkUtil::CurrentTimeMilis()).second) adLog("ads {0} key={1} errrrrrrrrrrrr!!!!!", hook, key);
}

// How long it took, in ms.
std::int64_t finish(Starts& starts, const std::string& key, std::string_view hook) {
  // extract takes the entry out, which lets the next ad with this key start afresh. An end without
  // a start is logged and counts as 0 ms.
  if (const auto start = starts.extract(key)) return SdkUtil::CurrentTimeMilis() - start.mapped();
  adLog("ads {0} key={1} errrrrrrrrrrrr!!!!!", hook, key);
  return 0;
}

float secondsOf(std::int64_t milliseconds) {
  // The cast comes before the division, so 1500 gives 1.5 and not 1.
  return static_cast<float>(milliseconds) / 1000;
}

std::string described(const Ad& ad) {
  return format("pl={0} adformat={1} adplatform={2} net={3} id={4}", ad.placement, ad.adFormat, ad.mediation,
                ad.adNetwork, ad.adUnitId);
}

// The events of the splash say whether the ad came from the built-in unit.
void logForSplash(const Ad& ad, std::string_view event, std::string_view line, std::string_view more) {
  if (ad.placement != PLFullSplash) return;
  const int isBuiltIn = engine::contains(builtInPlacements(AdKind::Full), ad.adUnitId);
  const std::string values = format("{0}_{1}{2}", ad.adFormat, isBuiltIn, more);
  FIRhelper::logEvent(format("splash_{0}_{1}", event, values));
  adLog("ads splash {0}: {1}", line, values);
}

}

// Pairs with onAdLoadResult through loadKey, as onAdShowStart does with onAdShowEnd through
// showKey. Without a helper these four do nothing, whereas impressions and clicks are reported all
// the same.
void AdsHelper::onAdLoad(const Ad& ad) {
  if (const auto self = Instance()) begin(self->dicforTimeLoad, loadKey(ad), "onAdLoad", ad);
}

void AdsHelper::onAdLoadResult(const Ad& ad, bool loadResult) {
  const auto self = Instance();
  if (!self) return;
  const std::int64_t elapsed = finish(self->dicforTimeLoad, loadKey(ad), "onAdLoadResult");
  const int wasAskedFor = SDKManager::Instance() && SDKManager::Instance()->isCallShowSplash;
  // The event reads "splash_load_", then the format, 1 or 0 for the built-in unit, and these three
  // values, ending in "t" or "f".
  logForSplash(ad, "load", "load", format("_{0}_{1}_{2}", self->isNtfullNewId, wasAskedFor, loadResult ? "t" : "f"));
  LogEventManager::LogAdLoad(ad.adFormat, ad.mediation, ad.adNetwork, ad.placement, loadResult, secondsOf(elapsed));
  adLog("ads onAdLoadResult {0} loadResult={1} t={2}", described(ad), loadResult, elapsed);
}

void AdsHelper::onAdImpresstion(const Ad& ad, float revalue, std::int64_t originMicro) {
  LogEventManager::LogAdsRevenue(ad.adFormat, ad.placement, ad.adNetwork, ad.mediation, revalue);
  logForSplash(ad, "imp", "impl", "");
  adLog("ads onAdImpresstion {0} va={1} originva={2}", described(ad), revalue, originMicro);
}

void AdsHelper::onAdClick(const Ad& ad) {
  LogEventManager::LogAdClick(ad.adFormat, ad.mediation, ad.adNetwork, ad.placement);
  adLog("ads onAdClickAd {0}", described(ad));
}

void AdsHelper::onAdShowStart(const Ad& ad) {
  if (const auto self = Instance()) begin(self->dicforTimeShow, showKey(ad), "onAdShowStart", ad);
}

void AdsHelper::onAdShowEnd(const Ad& ad, bool isShow, std::string_view resion) {
  const auto self = Instance();
  if (!self) return;
  const std::int64_t elapsed = finish(self->dicforTimeShow, showKey(ad), "onAdShowEnd");
  LogEventManager::LogAdsShow(ad.placement, ad.adFormat, ad.mediation, ad.adNetwork, isShow, resion,
                              secondsOf(elapsed));
  adLog("ads onAdShowEnd {0}-is={1} r={2}, tshow={3}", described(ad), isShow, resion, elapsed);
  logForSplash(ad, "showend", "showend", format("_{0}", self->isNtfullNewId));
}

// The return from an ad looks like any return to the game, so app-open ads are allowed only a moment later.
void AdsHelper::setIsAdsShowing(bool isshow) {
  const auto set = [this, isshow](std::string_view when) {
    // Held at 0 because showFullCircle and showGiftCircle call with false before each walk, even
    // when no ad is open.
    count4AdShowing = std::max(count4AdShowing + (isshow ? 1 : -1), 0);
    GameHelper::Instance().isAlowShowAppOpenAd = !isshow;
    adLog("ads helper setIsAdsShowing {0}isshow={1} isAlowShowAppOpenAd={2}", when, isshow, !isshow);
  };
  // Only the end of a counted ad waits. If another ad begins within that time, as in
  // showFull2Circle, the count goes from 1 to 2 and, with the delayed call, back to 1, so one mark
  // is left for both ads.
  if (isshow || count4AdShowing == 0 || !AdsProcessCB::Exists()) return set("");
  adLog("ads helper setIsAdsShowing isshow={0} and wait for set", isshow);
  AdsProcessCB::Enqueue(engine::owned(this, [set] { set("delay "); }), 0.2f);
}

void AdsHelper::checkLogVipAds() {
  constexpr int LowPoint4LogVipAds = 15, StepPoint4LogVipAds = 5;
  const int points = 2 * PrefsBase::getInt("count_full_4_point", 0) + 3 * PrefsBase::getInt("count_gift_4_point", 0);
  // Rounds down to a multiple of 5: 4 interstitials and 3 rewarded ads make 8 + 9 = 17 points and
  // step 15. That is logged once, then nothing until 20 points, because the last step is stored.
  // Exactly 15 points are still too few, as the total has to be above 15.
  const int step = points / StepPoint4LogVipAds * StepPoint4LogVipAds;
  if (points <= LowPoint4LogVipAds || step == PrefsBase::getInt("point_last_log_vipads", 0)) return;
  PrefsBase::setInt("point_last_log_vipads", step);
  FIRhelper::logEvent(format("SR_{0:000}", step));
}
