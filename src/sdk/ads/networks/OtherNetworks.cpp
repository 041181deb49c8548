/*
 * Sets up default placements for networks with single ids and reports what impressions earn. An
 * impression from Iron or Meta is logged through FIRhelper first and then passed to AdsHelper with
 * its revenue. Meta's part listens to its bridge from onStarted until onDestroyed, and works out
 * the revenue itself.
 */
#include "sdk/ads/networks/OtherNetworks.h"

#include "engine/Owned.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/networks/NetworkBridges.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(AdsWithoutLibrary, AdsBase)
DESCRIBE(AdsSingleIds, AdsWithoutLibrary)
DESCRIBE(AdsAdmob, AdsSingleIds)
DESCRIBE(AdsIron, AdsSingleIds)
DESCRIBE(AdsMax, AdsWithoutLibrary)
DESCRIBE(AdsToponMe, AdsWithoutLibrary)
DESCRIBE(AdsMaxMy, AdsSingleIds)
DESCRIBE(AdsAFbMy, AdsSingleIds)

namespace {

// The amount goes out both in dollars and in rounded millionths: 0.0125 dollars is also sent as
// 12500.
void reportImpression(const AdsHelper::Ad& ad, double dollars) {
  AdsHelper::onAdImpresstion(ad, static_cast<float>(dollars), std::llround(dollars * 1e6));
}

}

void AdsSingleIds::InitAds() {
  using enum AdKind;
  const std::pair<AdKind, std::string> ids[]{
      {Banner, bannerId}, {Full, fullId}, {Gift, giftId}, {Native, nativeId}, {NativeFull, nativeFullId}};
  for (const auto& [kind, id] : ids) {
    // The text has three fields: the kind's default placement, -1 and the id. An id that is empty
    // is passed on too.
    addAdPlacement(kind, engine::format("{0},-1,{1}", namesOf(kind).defaultPlacement, id), true);
  }
}

void AdsIron::onSdkInitialized() {
  advhelper->onAdsInitSuc();
}

void AdsIron::onImpressionData(const Impression& impression) {
  // The names bind in the order of Impression's fields. Five of them are strings, so a changed
  // order there would still compile and mix them up here.
  const auto& [placement, adFormat, adNetwork, adUnitId, country, revenue] = impression;
  const std::string source = FIRhelper::getAdsourceIron(adNetwork);
  FIRhelper::logEventAdsPaidIron(placement, adFormat, source, adUnitId, revenue, country);
  reportImpression({placement, adFormat, adUnitId, "iron", source}, revenue);
}

void AdsMaxMy::setCfNtFull(std::string_view scfntfullClick) {
  // A text that yields no settings leaves the bridge's as they were.
  if (const auto numbers = adtext::nativeFullSettings(scfntfullClick))
    AdsMaxMyBridge::Instance()->setCfNtFull(*numbers);
}

void AdsAFbMy::setCfNtFull(std::string_view scfntfullClick) {
  if (const auto numbers = adtext::nativeFullSettings(scfntfullClick)) AdsFbMyBridge::Instance()->setCfNtFull(*numbers);
}

void AdsAFbMy::AdsAwake() {
  // Without a stored number it is 100, which reports the full value.
  FbPerPost = static_cast<float>(PrefsBase::getInt("fb_mem_per_post", 100));
}

void AdsAFbMy::onStarted() {
  for (const AdKind kind : {AdKind::NativeFull, AdKind::NativeIcFull}) {
    const auto onImpression = [this, kind](const AdReport& report) {
      // With FbPerPost at 50, an impression worth 0.002 dollars is reported as 0.001.
      const double revenue = valueOfImpression() * FbPerPost / 100;
      FIRhelper::logEventAdsPaidFb(report.placement, formatOf(kind), report.adsId, revenue);
      reportImpression({report.placement, formatOf(kind), report.adsId, "fb", "fb"}, revenue);
    };
    AdsFbMyBridge::events.add(routeOf(kind, AdHappening::Impresstion)->event, this, engine::owned(this, onImpression));
  }
}

void AdsAFbMy::onDestroyed() {
  // The events are static and outlive this component, so its handlers for both kinds must be taken
  // out here.
  AdsFbMyBridge::events.removeAll(this);
}

double AdsAFbMy::valueOfImpression() const {
  // A current value above zero is in millionths of a dollar: 2500 gives 0.0025. Otherwise the
  // default counts, as a price for a thousand impressions.
  return advhelper->FbntFullECPMCurr > 0 ? advhelper->FbntFullECPMCurr / 1e6 : advhelper->FbntFullECPMdefault / 1000;
}
