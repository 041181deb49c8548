#include "sdk/ads/networks/OtherNetworks.h"

#include "engine/Owned.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/networks/NetworkBridges.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(AdsSingleIds, AdsBase)
DESCRIBE(AdsAdmob, AdsSingleIds)
DESCRIBE(AdsIron, AdsSingleIds)
DESCRIBE(AdsMax, AdsBase)
DESCRIBE(AdsToponMe, AdsBase)
DESCRIBE(AdsMaxMy, AdsSingleIds)
DESCRIBE(AdsAFbMy, AdsSingleIds)

void AdsSingleIds::InitAds() {
  using enum AdKind;
  const std::pair<AdKind, std::string> ids[]{
      {Banner, bannerId}, {Full, fullId}, {Gift, giftId}, {Native, nativeId}, {NativeFull, nativeFullId}};
  for (const auto& [kind, id] : ids) {
    addAdPlacement(kind, engine::format("{0},-1,{1}", namesOf(kind).defaultPlacement, id), true);
  }
}

void AdsIron::onSdkInitialized() {
  advhelper->onAdsInitSuc();
}

void AdsIron::onImpressionData(const Impression& impression) {
  const auto& [placement, adFormat, adNetwork, adUnitId, country, revenue] = impression;
  FIRhelper::logEventAdsPaidIron(placement, adFormat, FIRhelper::getAdsourceIron(adNetwork), adUnitId, revenue,
                                 country);
}

void AdsMaxMy::setCfNtFull(std::string_view scfntfullClick) {
  if (const auto numbers = adtext::nativeFullSettings(scfntfullClick))
    AdsMaxMyBridge::Instance()->setCfNtFull(*numbers);
}

void AdsAFbMy::setCfNtFull(std::string_view scfntfullClick) {
  if (const auto numbers = adtext::nativeFullSettings(scfntfullClick)) AdsFbMyBridge::Instance()->setCfNtFull(*numbers);
}

void AdsAFbMy::AdsAwake() {
  FbPerPost = static_cast<float>(PrefsBase::getInt("fb_mem_per_post", 100));
}

void AdsAFbMy::onStarted() {
  for (const AdKind kind : {AdKind::NativeFull, AdKind::NativeIcFull}) {
    const auto onImpression = [this, kind](const AdReport& report) {
      FIRhelper::logEventAdsPaidFb(report.placement, formatOf(kind), report.adsId,
                                   valueOfImpression() * FbPerPost / 100);
    };
    AdsFbMyBridge::events.add(routeOf(kind, AdHappening::Impresstion)->event, this, engine::owned(this, onImpression));
  }
}

void AdsAFbMy::onDestroyed() {
  AdsFbMyBridge::events.removeAll(this);
}

double AdsAFbMy::valueOfImpression() const {
  return advhelper->FbntFullECPMCurr > 0 ? advhelper->FbntFullECPMCurr / 1e6 : advhelper->FbntFullECPMdefault / 1000;
}
