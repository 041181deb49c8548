#pragma once

#include "sdk/ads/AdsOverPlugin.h"

// AdMob's interstitial with a low floor price: it fills when the others don't.
class AdsAdmobMyLow : public AdsOverPlugin {
  DESCRIBED(AdsAdmobMyLow)

  std::string getname() const override { return "adsmobMyLow"; }
  void InitAds() override;
  // From remote configuration: a placement string. An entry that can't be read ends it.
  void initIdLow(std::string_view placements);

 private:
  AdEvents& events() const override;
  bool offers(AdKind kind) const override { return kind == AdKind::Full; }
  bool requestLoad(AdKind kind, const AdPlacementBase& adpl, const std::string& adsId) override;
  bool requestShow(AdKind kind, const AdPlacementFull& adpl, const AdShow& how) override;
  void requestClear(AdKind kind, const AdPlacementBase& adpl) override;
  void onPaid(AdKind kind, AdPlacementBase& adpl, const AdReport& report) override;
};
