/*
 * Connects two proxies to the same plugin class, each with its own listener. A report is looked up
 * in the shared table Callbacks, which names the happening and the field for each argument, then
 * filtered by kind and sent to the events of the bridge that owns the proxy.
 */
#include "sdk/ads/admob/AdsAdmobMyAndroid.h"

#include "engine/Text.h"
#include "sdk/ads/admob/AdsAdmobMyBridge.h"

namespace mygame::plugin::Android {
namespace {

using enum AdHappening;
using R = AdReport;

// "onDesTroyAd" is accepted like any other that isn't here: it does nothing.
const PluginCallback Callbacks[]{
    {"onLoaded", Loaded, {&R::placement, &R::adsId, &R::adnet}},
    {"onLoadFail", LoadFail, {&R::placement, &R::adsId, &R::err}},
    {"onShowFail", FailedToShow, {&R::placement, &R::adsId, &R::adnet, &R::err}},
    {"onShowed", Showed, {&R::placement, &R::adsId, &R::adnet}},
    {"onImpresstion", Impresstion, {&R::placement, &R::adsId, &R::adnet}},
    {"onClick", Click, {&R::placement, &R::adsId, &R::adnet}},
    {"onDismissed", Dismissed, {&R::placement, &R::adsId, &R::adnet}},
    {"onRewarded", Reward, {&R::placement, &R::adsId, &R::adnet}},
    {"onPaidEvent", Paid, {&R::placement, &R::adsId, &R::adnet, &R::precisionType, &R::currencyCode, &R::valueMicros}},
};

void hear(std::string_view callback, const engine::Ads::Values& arguments) {
  const auto wanted = [](AdKind kind, AdHappening happening) {
    // A failure to show is passed on only for ads that cover the screen; other happenings pass for
    // every kind.
    return happening != FailedToShow || coversScreen(kind);
  };
  routeByCode(AdsAdmobMyBridge::events, Callbacks, wanted, callback, arguments);
}

void hearLow(std::string_view callback, const engine::Ads::Values& arguments) {
  const auto wanted = [](AdKind kind, AdHappening) { return kind == AdKind::Full; };
  routeByCode(AdsAdmobMyLowBridge::events, Callbacks, wanted, callback, arguments);
}

}

AdsAdmobMyAndroid::AdsAdmobMyAndroid() : AdPluginProxy(AdsAdmobMyName, IFAdsAdmobMyName, hear) {}

AdsAdmobMyLowAndroid::AdsAdmobMyLowAndroid() : AdPluginProxy(AdsAdmobMyName, IFAdsAdmobMyName, hearLow) {}

bool AdsAdmobMyLowAndroid::request(std::string_view method, const Values& arguments) {
  for (const std::string_view dropped : {"targeting", "setCf", "setType", "setTest", "BnNt", "RectNt", "FullRw"}) {
    // Any part of the name may match, with case respected. "setTestDevices" holds "setTest", so it
    // returns false here and never reaches the plugin.
    if (engine::contains(method, dropped)) return false;
  }
  return AdPluginProxy::request(method, arguments);
}

}
