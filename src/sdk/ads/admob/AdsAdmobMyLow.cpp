/*
 * Serves full-screen ads through a bridge of its own, separate from that of the main AdMob
 * adapter. InitAds enables the adapter and fills the default placement's ids, initIdLow adds
 * further placements, and the request methods then pass placement and id on to the bridge.
 */
#include "sdk/ads/admob/AdsAdmobMyLow.h"

#include "engine/Text.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/admob/AdmobPayment.h"
#include "sdk/ads/admob/AdsAdmobMyBridge.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(AdsAdmobMyLow, AdsOverPlugin)

void AdsAdmobMyLow::InitAds() {
  isEnable = true;
  setNetName("admob");
  AdsAdmobMyLowBridge::Instance()->setLog(SdkUtil::isLog());
  // The stored ids come before fullId: a stored "a;b" and a fullId of "c" give "a;b;c".
  const std::string ids = PrefsBase::getString("mem_ad_placement_low", "") + ";" + fullId;
  findOrAdd(AdKind::Full, PLFullDefault).adECPM.listFromDstring(ids);
}

void AdsAdmobMyLow::initIdLow(std::string_view placements) {
  try {
    // Entries added before a bad one stay.
    for (const std::string& entry : engine::itemsOf(placements, '#')) addAdPlacement(AdKind::Full, entry, true);
  } catch (const std::invalid_argument& error) {
    adSetUpLog("ads full admobmylow initIdLow ex={0}", error.what());
  }
}

void AdsAdmobMyLow::onPaid(AdKind kind, AdPlacementBase& adpl, const AdReport& report) {
  // The cast holds because offers() accepts the kind Full alone.
  reportAdmobPayment(kind, adpl.showPl, report, static_cast<AdPlacementFull&>(adpl).isShow2);
}

AdEvents& AdsAdmobMyLow::events() const {
  return AdsAdmobMyLowBridge::events;
}

bool AdsAdmobMyLow::requestLoad(AdKind, const AdPlacementBase& adpl, const std::string& adsId) {
  AdsAdmobMyLowBridge::Instance()->loadFull(adpl.placement, adsId);
  return true;
}

bool AdsAdmobMyLow::requestShow(AdKind, const AdPlacementFull& adpl, const AdShow&) {
  return AdsAdmobMyLowBridge::Instance()->showFull(adpl.placement, 0);
}

void AdsAdmobMyLow::requestClear(AdKind, const AdPlacementBase& adpl) {
  AdsAdmobMyLowBridge::Instance()->clearCurrFull(adpl.placement);
}
