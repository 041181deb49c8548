#pragma once

#include "framework/IAdsHelper.h"
#include "framework/Singleton.h"
#include "platform/Ads.h"

// The game's door to advertisements.
class AdsHelper : public Singleton<AdsHelper>, public IAdsHelper {
  DESCRIBED(AdsHelper)

  // Bits of the ads that the player has had removed. Any of them removes banners and interstitials.
  static constexpr int RemovedBySubscription = 4, RemovedWithRewarded = 2 | RemovedBySubscription;

  // With flagCheckGift 1 the question is whether rewarded ads are removed too; their rewards then come at once.
  static bool isRemoveAds(int flagCheckGift);
  static void setRemoveAds(int flag);
  static void resetAdsSub();

  bool showFull(const std::string& placement, int level, int countLose, AdCallBack cb) override;
  int showGift(const std::string& placement, int lv, AdCallBack cb) override;
  // There are no banners, and what is shown needs no loading.
  void showBanner(const std::string&) override {}
  void hideBanner() override {}
  void loadFull4ThisTurn(const std::string& placement, bool isSplash, int level, int typeImg, bool ischecknumover,
                         const AdCallBack& cb);

 private:
  int Show(engine::Ads::Kind kind, AdCallBack cb);

  bool isShowing = false;
};
