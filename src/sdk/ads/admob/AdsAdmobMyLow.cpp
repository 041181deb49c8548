#include "sdk/ads/admob/AdsAdmobMyLow.h"

#include "sdk/ads/admob/AdsAdmobMyBridge.h"

DESCRIBE(AdsAdmobMyLow, AdsOverPlugin)

void AdsAdmobMyLow::InitAds() {
  isEnable = true;
  adNetwork = "admob";
  AdsAdmobMyLowBridge::Instance()->setLog(true);
  findOrAdd(AdKind::Full, PLFullDefault).adECPM.listFromDstring(fullId);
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
