/*
 * Turns each typed call into a named request: the name goes to request() as a string and the
 * arguments as a list, told apart by their position alone. Loads carry the placement and the ad
 * id, while shows carry the placement without the id, so the placement is what ties a show to the
 * load before it. The show methods hand back the answer of request(), and the others drop it.
 * Changing a string or the order of a list changes what the plugin receives, even where the C++
 * signature stays the same.
 */
#pragma once

#include "sdk/ads/AdsNativeFullIF.h"

// The requests of the AdMob plugin, each with its method and what is sent of its arguments. The plugin gives the
// numbers their meaning, and the odd names of its methods are its own.
class AdsAdmobMyIF : public AdsTwoNativeFullsIF {
 public:
  void targetingAdContent(bool isChild, bool isUnderAgeConsent, int rating) {
    request("targetingAdContent", {isChild, isUnderAgeConsent, rating});
  }

  void loadOpenAd(Text placement, Text adsId) { request("loadOpenAd", {placement, adsId}); }
  // The delay is taken but not sent, unlike in showFull, so a value given here has no effect on
  // the request.
  bool showOpenAd(Text placement, int /*timeDelay*/) { return request("showOpenAd", {placement}); }

  bool showBanner(Text placement, int pos, int width, int maxH, int orien, bool iPad, float dxCenter) {
    return request("showBanner", {placement, pos, width, maxH, orien, iPad, dxCenter});
  }
  void loadBanner(Text placement, Text adsId, bool iPad) { request("loadBanner", {placement, adsId, iPad}); }
  void hideBanner() { request("hideBanner"); }
  void destroyBanner() { request("destroyBanner"); }

  bool showBannerCl(Text placement, int pos, int width, int maxH, int orien, bool iPad, float dxCenter) {
    return request("showBannerCl", {placement, pos, width, maxH, orien, iPad, dxCenter});
  }
  void loadBannerCl(Text placement, Text adsId, bool iPad) { request("loadBannerCl", {placement, adsId, iPad}); }
  void hideBannerCl() { request("hideBannerCl"); }
  void destroyBannerCl() { request("destroyBannerCl"); }

  // Here the width goes out as a float and a vertical offset is added, while orientation and iPad
  // are left out, so the list can't be swapped with that of showBanner.
  bool showBannerRect(Text placement, int pos, float width, int maxH, float dxCenter, float dyVertical) {
    return request("showBannerRect", {placement, pos, width, maxH, dxCenter, dyVertical});
  }
  void loadBannerRect(Text placement, Text adsId) { request("loadBannerRect", {placement, adsId}); }
  void hideBannerRect() { request("hideBannerRect"); }
  void destroyBannerRect() { request("destroyBannerRect"); }

  bool showBnNt(Text placement, int pos, int width, int maxH, int orien, bool iPad, float dxCenter, float dyVertical,
                int trefresh) {
    return request("showBnNt", {placement, pos, width, maxH, orien, iPad, dxCenter, dyVertical, trefresh});
  }
  void loadBnNt(Text placement, Text adsId, bool iPad) { request("loadBnNt", {placement, adsId, iPad}); }
  void hideBnNt() { request("hideBnNt"); }
  void destroyBnNt() { request("destroyBnNt"); }

  void loadNativeCl(Text placement, Text adsId, int orient) { request("loadNativeCl", {placement, adsId, orient}); }
  bool showNativeCl(Text placement, int pos, int width, float dxCenter, bool isHideBtClose, bool isLouWhenick) {
    return request("showNativeCl", {placement, pos, width, dxCenter, isHideBtClose, isLouWhenick});
  }
  void hideNativeCl() { request("hideNativeCl"); }

  bool showRectNt(Text placement, int pos, int orient, float width, float height, float dx, float dy) {
    return request("showRectNt", {placement, pos, orient, width, height, dx, dy});
  }
  void loadRectNt(Text placement, Text adsId) { request("loadRectNt", {placement, adsId}); }
  void hideRectNt() { request("hideRectNt"); }

  // The request is named setCfNtday, without the Click of the method; a search for the method's
  // name won't find the string.
  void setCfNtdayClick(Text cfdayclick) { request("setCfNtday", {cfdayclick}); }
  // The four numbers go out as four separate arguments in their order, so {1, 2, 3, 4} is sent as
  // 1, 2, 3, 4 and not as one array.
  void setCfNtCl(const std::array<int, 4>& v) { request("setCfNtCl", {v[0], v[1], v[2], v[3]}); }
  // The request has another name than the method, and its list keeps the order rows, columns,
  // area, level.
  void setCfNtClFbExcluse(int rows, int columns, Text areaExcluse, int levelFlick) {
    request("setCfAreaExcluseFlicAscl", {rows, columns, areaExcluse, levelFlick});
  }
  void setTypeBnnt(bool isShowMedia) { request("setTypeBnnt", {isShowMedia}); }

  void clearCurrFull(Text placement) { request("clearCurrFull", {placement}); }
  void loadFull(Text placement, Text adsId) { request("loadFull", {placement, adsId}); }
  bool showFull(Text placement, int timeDelay) { return request("showFull", {placement, timeDelay}); }
  void loadFullRwInter(Text placement, Text adsId) { request("loadFullRwInter", {placement, adsId}); }
  bool showFullRwInter(Text placement, int timeDelay) { return request("showFullRwInter", {placement, timeDelay}); }
  void loadFullRwRw(Text placement, Text adsId) { request("loadFullRwRw", {placement, adsId}); }
  bool showFullRwRw(Text placement, int timeDelay) { return request("showFullRwRw", {placement, timeDelay}); }

  void clearCurrGift(Text placement) { request("clearCurrGift", {placement}); }
  void loadGift(Text placement, Text adsId) { request("loadGift", {placement, adsId}); }
  bool showGift(Text placement) { return request("showGift", {placement}); }
};
