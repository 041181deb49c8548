#include "sdk/ads/networks/NetworkProxies.h"

namespace mygame::plugin::Android {
namespace {

using enum AdHappening;
using R = AdReport;
using Values = engine::Ads::Values;

const AdCallback MetaCallbacks[]{
    {"onLoaded", Loaded, {&R::placement, &R::adsId}},
    {"onLoadFail", LoadFail, {&R::placement, &R::adsId, &R::err}},
    {"onShowFail", FailedToShow, {&R::placement, &R::adsId, &R::err}},
    {"onShowed", Showed, {&R::placement, &R::adsId}},
    {"onImpresstion", Impresstion, {&R::placement, &R::adsId}},
    {"onClick", Click, {&R::placement, &R::adsId}},
    {"onDismissed", Dismissed, {&R::placement, &R::adsId}},
    {"onPaidEvent", Paid, {&R::placement, &R::adsId, &R::adnet, &R::precisionType, &R::currencyCode, &R::valueMicros}},
};

const AdCallback MaxCallbacks[]{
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

// Each follows the name of a kind: "onGiftReward", "onBannerClose".
const AdCallback SlotCallbacks[]{
    {"Loaded", Loaded},
    {"LoadFail", LoadFail, {&R::err}},
    {"FailedToShow", FailedToShow, {&R::err}},
    {"Showed", Showed},
    {"Open", Showed},
    {"Click", Click},
    {"Impresstion", Impresstion},
    {"Impression", Impresstion},
    {"Dismissed", Dismissed},
    {"Close", Dismissed},
    {"Reward", Reward},
    {"PaidEvent", Paid, {&R::precisionType, &R::currencyCode, &R::valueMicros}},
};

void hearMeta(std::string_view callback, const Values& arguments) {
  const auto wanted = [](AdKind kind, AdHappening) { return isNativeFull(kind); };
  routeByCode(AdsFbMyBridge::events, MetaCallbacks, wanted, callback, arguments);
}

void hearMax(std::string_view callback, const Values& arguments) {
  const auto wanted = [](AdKind kind, AdHappening) { return kind == AdKind::OpenAd || kind == AdKind::NativeFull; };
  routeByCode(AdsMaxMyBridge::events, MaxCallbacks, wanted, callback, arguments);
}

template <class Bridge>
void hearSlots(std::string_view name, const Values& arguments) {
  for (const AdKind kind : {AdKind::Banner, AdKind::Full, AdKind::Gift}) {
    for (const AdCallback& callback : SlotCallbacks) {
      if (name != engine::format("on{0}{1}", engine::nameOf(kind), callback.name)) continue;
      if (auto report = callback.read(arguments)) Bridge::events.post(kind, callback.happening, std::move(*report));
    }
  }
}

}

AdsFbMyAndroid::AdsFbMyAndroid() : AdPluginProxy(adsFbMyName, IFadsFbMyName, hearMeta) {}

AdsMaxMyAndroid::AdsMaxMyAndroid() : AdPluginProxy(AdsMaxMyName, IFAdsMaxMyName, hearMax) {}

AdsMyTargetAndroid::AdsMyTargetAndroid()
    : AdPluginProxy(AdsMyTargetName, IFAdsMyTargetName, hearSlots<AdsMyTargetBridge>) {}

AdsMyYandexAndroid::AdsMyYandexAndroid()
    : AdPluginProxy(AdsMyYandexName, IFAdsMyYandexName, hearSlots<AdsMyYandexBridge>) {}

void MyAdsOpenAndroid::onLoaded() {
  if (const auto bridge = MyAdsOpenBridge::Instance()) bridge->CBLoaded();
}

void MyAdsOpenAndroid::onLoadFail(const std::string& err) {
  if (const auto bridge = MyAdsOpenBridge::Instance()) bridge->CBLoadFail(err);
}

void MyAdsOpenAndroid::onStart() {
  if (const auto bridge = MyAdsOpenBridge::Instance()) bridge->CBOpen();
}

void MyAdsOpenAndroid::onClose() {
  if (const auto bridge = MyAdsOpenBridge::Instance()) bridge->CBClose();
}

}
