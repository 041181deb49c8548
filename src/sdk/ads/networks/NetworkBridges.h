// The requests and bridges of the plugins other than AdMob's.
#pragma once

#include "sdk/ads/AdsBridge.h"
#include "sdk/ads/AdsNativeFullIF.h"

class AdsFbMyIF : public AdsTwoNativeFullsIF {};

class AdsMaxMyIF : public AdsNativeFullIF {
 public:
  void loadOpenAd(Text placement, Text adsId) { request("loadOpenAd", {placement, adsId}); }
  bool showOpenAd(Text placement, int /*timeDelay*/) { return request("showOpenAd", {placement}); }
  bool showNativeFull(Text placement, int timeShowBtClose, int timeDelay, bool /*isAutoCloseWhenClick*/) {
    return request("showNativeFull", {placement, timeShowBtClose, timeDelay});
  }
};

// The plugins of myTarget and Yandex hold one ad of each kind and know no placements.
class AdsSlotsIF : public AdRequests {
 public:
  void Initialize() { request("Initialize"); }
  void addTestDevice(const std::string& deviceId) { request("addTestDevice", {deviceId}); }
  void setTestMode(bool isTestMode) { request("setTestMode", {isTestMode}); }
  void setBannerPos(int pos, int width, float dxCenter) { request("setBannerPos", {pos, width, dxCenter}); }
  void showBanner(const std::string& adsId, int pos, int width, int orien, bool iPad, float dxCenter) {
    request("showBanner", {adsId, pos, width, orien, iPad, dxCenter});
  }
  void hideBanner() { request("hideBanner"); }
  void clearCurrFull() { request("clearCurrFull"); }
  void loadFull(const std::string& adsId) { request("loadFull", {adsId}); }
  bool showFull() { return request("showFull"); }
  void clearCurrGift() { request("clearCurrGift"); }
  void loadGift(const std::string& adsId) { request("loadGift", {adsId}); }
  bool showGift() { return request("showGift"); }
};
using AdsMyTargetIF = AdsSlotsIF;
using AdsMyYandexIF = AdsSlotsIF;

// The plugin for app-open ads of our own isn't there on this platform.
class MyAdsOpenIF {
 public:
  void load(const std::string& /*path*/, bool /*isCache*/) {}
  bool show(const std::string& /*path*/, int /*flagBtNo*/, int /*isFull*/) { return false; }
  void loadAndShow(const std::string& /*path*/, bool /*isCache*/, int /*flagBtNo*/, int /*isFull*/) {}
};

// These two networks have no proxy: what is asked of them reaches no plugin.
class AdsFbMyBridge : public AdsBridge<AdsFbMyBridge, AdsFbMyIF> {
  DESCRIBED(AdsFbMyBridge)
};
class AdsMaxMyBridge : public AdsBridge<AdsMaxMyBridge, AdsMaxMyIF> {
  DESCRIBED(AdsMaxMyBridge)
};

class AdsMyTargetBridge : public AdsBridge<AdsMyTargetBridge, AdsMyTargetIF> {
  DESCRIBED(AdsMyTargetBridge)
 private:
  std::unique_ptr<AdsMyTargetIF> makeProxy() const override;
};

class AdsMyYandexBridge : public AdsBridge<AdsMyYandexBridge, AdsMyYandexIF> {
  DESCRIBED(AdsMyYandexBridge)
 private:
  std::unique_ptr<AdsMyYandexIF> makeProxy() const override;
};

// It has no plugin behind it, and raises its events at once.
class MyAdsOpenBridge : public engine::Component, public MyAdsOpenIF {
  DESCRIBED(MyAdsOpenBridge)
  static engine::Ref<MyAdsOpenBridge> Instance();

  static inline engine::PerRun<engine::Signal<>> onLoaded, onOpen, onClose;
  static inline engine::PerRun<engine::Signal<const std::string&>> onLoadFail;

  void onCreated() override;
  void load(const std::string& path, bool isCache);
  void CBLoaded() { onLoaded(); }
  void CBLoadFail(const std::string& err) { onLoadFail(err); }
  void CBOpen() { onOpen(); }
  void CBClose() { onClose(); }
};
