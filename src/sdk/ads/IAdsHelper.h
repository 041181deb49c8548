#pragma once

#include <string>

#include "records/enums/Ads.h"

ENUM(AD_BANNER_POS, TOP = 0, BOTTOM, CENTER, TOPDOWN)
ENUM(App_Open_ad_Orien, Orien_Portrait = 0, Orien_Landscape)

// How an interstitial is asked for.
struct FullOptions {
  int countLose = 0;              // losses in a row
  int typeShowImg = 0;            // above 0: a fixed list of networks in place of the policy's order
  int typeShowOnPlaying = 0;      // above 0: during play; 2 also leaves the clocks of the intervals alone
  bool isWaitAd = false;          // an overlay announces it for a second
  bool isHideBtClose = false;     // of a native ad
  bool ischecknumover = false;    // only every so many requests show one
  bool isCheckDeltaTime = false;  // the interval between two must have passed
  bool isAllowShow2 = false;      // a second ad may follow
};

// How a rewarded ad is asked for.
struct GiftOptions {
  bool isShowWait = false;     // an overlay announces it for a second
  bool isHideBtClose = false;  // of a native second ad
  bool isAllowShow2 = false;
  bool isautoClosentfullwhenClick = false;
};

// How a banner is asked for.
struct BannerOptions {
  AD_BANNER_POS location = AD_BANNER_POS::BOTTOM;
  App_Open_ad_Orien orien = App_Open_ad_Orien::Orien_Landscape;
  int flagCollapse = 0;  // a native ad that collapses comes first: 1 without a close button, 2 with one
  int width = 0, maxH = 0;
  float dxCenter = 0;
  int dfFlagShow = 1;  // for a placement without a rule
  int lvShow = -1;     // -1: the player's common level
};

// What the game asks of the ad manager.
class IAdsHelper {
 public:
  // The answers to a request for a rewarded ad.
  static constexpr int GiftShown = 0, GiftTooSoon = -1, GiftNoneLoaded = -2, GiftAnotherAd = -3, GiftDisabled = -4;

  virtual ~IAdsHelper() = default;
  // False when none is shown; then nothing is reported.
  virtual bool showFull(std::string placement, int level, FullOptions options, AdCallBack cb) = 0;
  virtual int showGift(std::string placement, int lv, GiftOptions options, AdCallBack cb) = 0;
  virtual void showBanner(std::string placement, BannerOptions options) = 0;
  // With isOnlyBn a native ad that collapses stays.
  virtual void hideBanner(bool isOnlyBn) = 0;
};
