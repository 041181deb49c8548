/*
 * Turns the plugins' callbacks into reports on the matching bridge's events. Each proxy is built
 * with two plugin names and the function that hears its callbacks. Meta and MAX use the same
 * callback names for different kinds, so a table gives the happening and the arguments, and a
 * filter limits the kinds. For myTarget and Yandex the callback's name alone leads to the route,
 * which holds the happening.
 */
#include "sdk/ads/networks/NetworkProxies.h"

namespace mygame::plugin::Android {
namespace {

using enum AdHappening;
using R = AdReport;
using Values = engine::Ads::Values;

// Each row lists the report's fields in the order of the plugin's arguments: the third argument of
// onLoadFail lands in err. Changing the order within a row would put values into the wrong fields.
const PluginCallback MetaCallbacks[]{
    {"onLoaded", Loaded, {&R::placement, &R::adsId}},
    {"onLoadFail", LoadFail, {&R::placement, &R::adsId, &R::err}},
    {"onShowFail", FailedToShow, {&R::placement, &R::adsId, &R::err}},
    {"onShowed", Showed, {&R::placement, &R::adsId}},
    {"onImpresstion", Impresstion, {&R::placement, &R::adsId}},
    {"onClick", Click, {&R::placement, &R::adsId}},
    {"onDismissed", Dismissed, {&R::placement, &R::adsId}},
    {"onPaidEvent", Paid, {&R::placement, &R::adsId, &R::adnet, &R::precisionType, &R::currencyCode, &R::valueMicros}},
};

// Unlike Meta's, most of these rows carry the network's name. The payment brings a plain value
// with neither a currency nor micros.
const PluginCallback MaxCallbacks[]{
    {"onLoaded", Loaded, {&R::placement, &R::adsId, &R::adnet}},
    {"onLoadFail", LoadFail, {&R::placement, &R::adsId, &R::err}},
    {"onShowFail", FailedToShow, {&R::placement, &R::adsId, &R::adnet, &R::err}},
    {"onShowed", Showed, {&R::placement, &R::adnet, &R::adsId}},  // this one names the network first
    {"onImpresstion", Impresstion, {&R::placement, &R::adsId, &R::adnet}},
    {"onClick", Click, {&R::placement, &R::adsId, &R::adnet}},
    {"onDismissed", Dismissed, {&R::placement, &R::adsId, &R::adnet}},
    {"onPaidEvent",
     Paid,
     {&R::placement, &R::adsId, &R::adnet, &R::format, &R::adPlacement, &R::netPlacement, &R::value}},
};

// myTarget and Yandex have a callback for each kind and happening, named as the bridge's is, but for these.
const std::map<std::string_view, std::string_view> SlotPayments{
    {"onBannerPaidEvent", "onBannerPaid"}, {"onFullPaidEvent", "onFullPaid"}, {"onGiftPaidEvent", "onGiftPaid"}};

// Builds the row that the other plugins keep in a table. A payment has three arguments, either
// failure has the error text, and other happenings are read without any.
PluginCallback slotCallback(const AdRoute& route) {
  if (route.happening == Paid) return {route.callback, Paid, {&R::precisionType, &R::currencyCode, &R::valueMicros}};
  if (route.happening == LoadFail || route.happening == FailedToShow)
    return {route.callback, route.happening, {&R::err}};
  return {route.callback, route.happening};
}

void hearMeta(std::string_view callback, const Values& arguments) {
  // The filter looks at the kind alone, so every happening of a native full kind passes.
  const auto wanted = [](AdKind kind, AdHappening) { return isNativeFull(kind); };
  routeByCode(AdsFbMyBridge::events, MetaCallbacks, wanted, callback, arguments);
}

void hearMax(std::string_view callback, const Values& arguments) {
  const auto wanted = [](AdKind kind, AdHappening) { return kind == AdKind::OpenAd || kind == AdKind::NativeFull; };
  routeByCode(AdsMaxMyBridge::events, MaxCallbacks, wanted, callback, arguments);
}

// Payment names are translated before the lookup: "onFullPaidEvent" is looked up as "onFullPaid".
// Names that aren't in SlotPayments are looked up as they are.
template <class Bridge>
void hearSlots(std::string_view name, const Values& arguments) {
  const AdRoute* const route = routeOfCallback(SlotPayments.contains(name) ? SlotPayments.at(name) : name);
  if (!route) return;
  // Arguments that give no report are dropped. The event is posted under the route's name, not the
  // plugin's, since the two differ for payments.
  if (auto report = slotCallback(*route).read(arguments)) Bridge::events.post(route->callback, std::move(*report));
}

}

AdsFbMyAndroid::AdsFbMyAndroid() : AdPluginProxy(adsFbMyName, IFadsFbMyName, hearMeta) {}

AdsMaxMyAndroid::AdsMaxMyAndroid() : AdPluginProxy(AdsMaxMyName, IFAdsMaxMyName, hearMax) {}

AdsMyTargetAndroid::AdsMyTargetAndroid()
    : AdPluginProxy(AdsMyTargetName, IFAdsMyTargetName, hearSlots<AdsMyTargetBridge>) {}

AdsMyYandexAndroid::AdsMyYandexAndroid()
    : AdPluginProxy(AdsMyYandexName, IFAdsMyYandexName, hearSlots<AdsMyYandexBridge>) {}

// This and the three methods below look the bridge up on each call and do nothing when the world
// has none.
void MyAdsOpenAndroid::onLoaded() {
  if (const auto bridge = MyAdsOpenBridge::Instance()) bridge->CBLoaded();
}

void MyAdsOpenAndroid::onLoadFail(const std::string& err) {
  if (const auto bridge = MyAdsOpenBridge::Instance()) bridge->CBLoadFail(err);
}

// The plugin's start is the bridge's open event.
void MyAdsOpenAndroid::onStart() {
  if (const auto bridge = MyAdsOpenBridge::Instance()) bridge->CBOpen();
}

void MyAdsOpenAndroid::onClose() {
  if (const auto bridge = MyAdsOpenBridge::Instance()) bridge->CBClose();
}

}
