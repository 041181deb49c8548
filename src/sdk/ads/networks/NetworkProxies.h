// The proxies of the plugins other than AdMob's.
#pragma once

#include "sdk/ads/networks/NetworkBridges.h"

namespace mygame::plugin::Android {

// Its callbacks go through hearMeta, which lets only the native full kinds reach AdsFbMyBridge's
// events.
class AdsFbMyAndroid : public AdPluginProxy<AdsFbMyIF> {
 public:
  // Both names are handed to AdPluginProxy as they stand, this one first and the IF one second.
  static constexpr char adsFbMyName[] = "mygame.plugin.myads.adsfb.AdsFbMy";
  static constexpr char IFadsFbMyName[] = "mygame.plugin.myads.adsfb.IFAdsFbMy";
  AdsFbMyAndroid();
};

// Its callbacks go through hearMax, which accepts app-open and native full ads and no other kind.
class AdsMaxMyAndroid : public AdPluginProxy<AdsMaxMyIF> {
 public:
  static constexpr char AdsMaxMyName[] = "mygame.plugin.myads.adsmax.AdsMaxMy";
  static constexpr char IFAdsMaxMyName[] = "mygame.plugin.myads.adsmax.IFAdsMaxMy";
  AdsMaxMyAndroid();
};

// AdsMyTargetIF and AdsMyYandexIF are the same type, so the compiler won't notice if the two
// proxies are swapped. The names and the bridge given to hearSlots keep them apart.
class AdsMyTargetAndroid : public AdPluginProxy<AdsMyTargetIF> {
 public:
  static constexpr char AdsMyTargetName[] = "mygame.plugin.myads.mytarget.AdsMyTarget";
  static constexpr char IFAdsMyTargetName[] = "mygame.plugin.myads.mytarget.IFAdsMyTarget";
  AdsMyTargetAndroid();
};

// Made by AdsMyYandexBridge::makeProxy; its reports go to that bridge's events.
class AdsMyYandexAndroid : public AdPluginProxy<AdsMyYandexIF> {
 public:
  static constexpr char AdsMyYandexName[] = "mygame.plugin.myads.myyandex.AdsMyYandex";
  static constexpr char IFAdsMyYandexName[] = "mygame.plugin.myads.myyandex.IFAdsMyYandex";
  AdsMyYandexAndroid();
};

// It holds no plugin, so none calls it back.
class MyAdsOpenAndroid : public MyAdsOpenIF {
 public:
  static constexpr char MyAdsOpenName[] = "mygame.plugin.myopenads.MyAdsOpen";
  static constexpr char IFMyAdsOpenName[] = "mygame.plugin.myopenads.IFMyAdsOpen";

  void onLoaded();
  void onLoadFail(const std::string& err);
  void onStart();
  void onClose();
};

}
