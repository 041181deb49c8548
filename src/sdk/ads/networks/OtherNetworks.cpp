#include "sdk/ads/networks/OtherNetworks.h"

#include "engine/Owned.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/networks/NetworkBridges.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(AdsAdmob, AdsBase)
DESCRIBE(AdsIron, AdsBase)
DESCRIBE(AdsMax, AdsBase)
DESCRIBE(AdsToponMe, AdsBase)
DESCRIBE(AdsMaxMy, AdsBase)
DESCRIBE(AdsAFbMy, AdsBase)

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
  const auto onImpression = engine::owned(this, [this](const AdReport& report) {
    FIRhelper::logEventAdsPaidFb(report.placement, formatOf(AdKind::NativeFull), report.adsId,
                                 valueOfImpression() * FbPerPost / 100);
  });
  for (const char* event : {"onNativeFullImpresstion", "onNativeIcFullImpresstion"}) {
    AdsFbMyBridge::events.add(event, this, onImpression);
  }
}

void AdsAFbMy::onDestroyed() {
  AdsFbMyBridge::events.removeAll(this);
}

double AdsAFbMy::valueOfImpression() const {
  return advhelper->FbntFullECPMCurr > 0 ? advhelper->FbntFullECPMCurr / 1e6 : advhelper->FbntFullECPMdefault / 1000;
}
