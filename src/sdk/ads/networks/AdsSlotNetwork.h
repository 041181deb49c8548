#pragma once

#include "sdk/ads/AdsOverPlugin.h"

class AdsSlotsIF;
class ObjectAdsCf;

// A network without placements: one banner, one interstitial and one rewarded ad, each with the policy's list of ids.
class AdsSlotNetwork : public AdsOverPlugin {
  DESCRIBED(AdsSlotNetwork)

  void InitAds() override;
  void initBanner() { init(AdKind::Banner, android_bn_id); }
  void initFull() { init(AdKind::Full, android_full_id); }
  void initGift() { init(AdKind::Gift, android_gift_id); }

  // Its banner is loaded by being shown, so it can't be loaded ahead.
  void load(AdKind kind, const std::string& placement, AdCallBack cb = {}) override;
  bool showView(AdKind kind, const std::string& placement, const AdLayout& layout, AdCallBack cb = {}) override;
  void hide(AdKind kind) override;

 protected:
  virtual AdsSlotsIF& bridge() const = 0;
  virtual std::string& idsOf(ObjectAdsCf& policy, AdKind kind) const = 0;

 private:
  void init(AdKind kind, const std::string& builtInId);
  bool offers(AdKind kind) const override;
  bool requestLoad(AdKind kind, const AdPlacementBase& adpl, const std::string& adsId) override;
  bool requestShow(AdKind kind, const AdPlacementFull& adpl, const AdShow& how) override;
  void requestClear(AdKind kind, const AdPlacementBase& adpl) override;
  void onReport(AdKind kind, AdHappening happening, AdPlacementBase& adpl, const AdReport& report) override;

  std::optional<AdLayout> banner;  // while one is wanted
};

class AdsMyTarget : public AdsSlotNetwork {
  DESCRIBED(AdsMyTarget)
  std::string getname() const override { return "mytarget"; }

 private:
  AdEvents& events() const override;
  AdsSlotsIF& bridge() const override;
  std::string& idsOf(ObjectAdsCf& policy, AdKind kind) const override;
};

class AdsMyYandex : public AdsSlotNetwork {
  DESCRIBED(AdsMyYandex)
  std::string getname() const override { return "myYandex"; }

 private:
  AdEvents& events() const override;
  AdsSlotsIF& bridge() const override;
  std::string& idsOf(ObjectAdsCf& policy, AdKind kind) const override;
};
