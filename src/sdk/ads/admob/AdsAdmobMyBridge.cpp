/*
 * Gives each bridge its own Android proxy, so the two send requests and hear reports apart from
 * each other.
 */
#include "sdk/ads/admob/AdsAdmobMyBridge.h"

#include "sdk/ads/admob/AdsAdmobMyAndroid.h"

DESCRIBE(AdsAdmobMyBridge, engine::Component)
DESCRIBE(AdsAdmobMyLowBridge, engine::Component)

std::unique_ptr<AdsAdmobMyIF> AdsAdmobMyBridge::makeProxy() const {
  return std::make_unique<mygame::plugin::Android::AdsAdmobMyAndroid>();
}

std::unique_ptr<AdsAdmobMyIF> AdsAdmobMyLowBridge::makeProxy() const {
  return std::make_unique<mygame::plugin::Android::AdsAdmobMyLowAndroid>();
}
