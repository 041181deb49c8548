#pragma once

#include "sdk/ads/admob/AdsAdmobMyIF.h"

namespace mygame::plugin::Android {

inline constexpr char AdsAdmobMyName[] = "mygame.plugin.myads.adsmob.AdsAdmobMy";
inline constexpr char IFAdsAdmobMyName[] = "mygame.plugin.myads.adsmob.IFAdsAdmobMy";

// The proxy of the AdMob plugin.
class AdsAdmobMyAndroid : public AdPluginProxy<AdsAdmobMyIF> {
 public:
  AdsAdmobMyAndroid();
};

// The proxy of a second object of the same plugin, for interstitials with a low floor price. It passes on only the
// reports of interstitials, and not every request.
class AdsAdmobMyLowAndroid : public AdPluginProxy<AdsAdmobMyIF> {
 public:
  AdsAdmobMyLowAndroid();
  bool request(std::string_view method, const Values& arguments = {}) override;
};

}
