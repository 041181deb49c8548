#pragma once

#include "sdk/ads/AdsBridge.h"

// The requests that the plugins of AdMob, Meta and MAX have in common: native ads that cover the screen.
class AdsNativeFullIF : public AdRequests {
 public:
  using Text = const std::string&;

  void Initialize() { request("Initialize"); }
  void setCfNtFull(const std::array<int, 6>& v) { request("setCfNtFull", {v[0], v[1], v[2], v[3], v[4], v[5] > 0}); }
  void loadNativeFull(Text placement, Text adsId, int /*orient*/) { request("loadNativeFull", {placement, adsId}); }
};

// Those of AdMob and Meta have two kinds of them, and a log.
class AdsTwoNativeFullsIF : public AdsNativeFullIF {
 public:
  void setLog(bool isLog) { request("setLog", {isLog}); }
  void setCfNtFullFbExcluse(int rows, int columns, Text areaExcluse) {
    request("setCfAreaExcluseFlicAsFull", {rows, columns, areaExcluse});
  }
  bool showNativeFull(Text placement, bool isNham, int timeShowBtClose, int timeDelay, bool /*isAutoCloseWhenClick*/) {
    return request("showNativeFull", {placement, isNham, timeShowBtClose, timeDelay});
  }
  void loadNativeIcFull(Text placement, Text adsId, int /*orient*/) { request("loadNativeIcFull", {placement, adsId}); }
  bool showNativeIcFull(Text placement, bool isNham, int timeShowBtClose, int timeDelay, bool /*isAutoClose*/) {
    return request("showNativeIcFull", {placement, isNham, timeShowBtClose, timeDelay});
  }
};
