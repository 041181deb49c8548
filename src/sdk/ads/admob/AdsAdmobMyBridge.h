/*
 * Gives adapters two separate ways to the AdMob plugin, one of them for interstitials with a low
 * floor price. Calls go through the inherited interface to the proxy that makeProxy supplies.
 */
#pragma once

#include "sdk/ads/admob/AdsAdmobMyIF.h"
#include "sdk/app/SdkUtil.h"

// The AdMob adapter's way to its plugin. It adds the shape of the screen to the requests for banners and fixed values
// to a few shows; all others pass as they are.
class AdsAdmobMyBridge : public AdsBridge<AdsAdmobMyBridge, AdsAdmobMyIF> {
  DESCRIBED(AdsAdmobMyBridge)
  using IF = AdsAdmobMyIF;

  // The shorter version hides the inherited one of the same name, so the call has to be qualified
  // with IF.
  bool showOpenAd(Text placement) { return IF::showOpenAd(placement, 0); }
  bool showFull(Text placement) { return IF::showFull(placement, 0); }
  bool showFullRwInter(Text placement) { return IF::showFullRwInter(placement, 0); }
  bool showFullRwRw(Text placement) { return IF::showFullRwRw(placement, 0); }

  void loadBanner(Text placement, Text adsId) { IF::loadBanner(placement, adsId, SdkUtil::isiPad()); }
  void loadBannerCl(Text placement, Text adsId) { IF::loadBannerCl(placement, adsId, SdkUtil::isiPad()); }
  void loadBnNt(Text placement, Text adsId) { IF::loadBnNt(placement, adsId, SdkUtil::isiPad()); }
  bool showBanner(Text placement, int pos, int width, int maxH, int orien, float dxCenter) {
    return IF::showBanner(placement, pos, width, maxH, orien, SdkUtil::isiPad(), dxCenter);
  }
  bool showBannerCl(Text placement, int pos, int width, int maxH, int orien, float dxCenter) {
    return IF::showBannerCl(placement, pos, width, maxH, orien, SdkUtil::isiPad(), dxCenter);
  }
  bool showBnNt(Text placement, int pos, int width, int maxH, int orien, float dxCenter, int trefresh) {
    // The 0 stands before the refresh time, so the two integers at the end mustn't be swapped.
    return IF::showBnNt(placement, pos, width, maxH, orien, SdkUtil::isiPad(), dxCenter, 0, trefresh);
  }

  // Sent by name; the proxy for low floor prices drops this request.
  void setTestDevices(Text testDevices) { request("setTestDevices", {testDevices}); }

 private:
  std::unique_ptr<AdsAdmobMyIF> makeProxy() const override;
};

// Adds no shorter versions, so its callers pass the full argument lists, including the shape of
// the screen.
class AdsAdmobMyLowBridge : public AdsBridge<AdsAdmobMyLowBridge, AdsAdmobMyIF> {
  DESCRIBED(AdsAdmobMyLowBridge)
 private:
  std::unique_ptr<AdsAdmobMyIF> makeProxy() const override;
};
