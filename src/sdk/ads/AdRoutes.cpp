/*
 * Holds the table that ties the reports of ads to their names, and looks its rows up. A report
 * that comes in is found by its callback alone: AdEvents::post passes onGiftReward, gets the
 * Reward row of Gift and raises onRewardReward. Code that knows the kind asks by kind and
 * happening instead. The table is const once built, so lookups on several threads need no lock,
 * and the pointers and spans handed out stay good while the program runs. Static initializers of
 * other source files must not call in here, as the map may not be built yet.
 */
#include "sdk/ads/AdRoutes.h"

#include <map>

#include "engine/At.h"

namespace {

using enum AdKind;
using enum AdHappening;

// clang-format off
const std::map<AdKind, std::vector<AdRoute>> Routes{
  {OpenAd, {
    {Loaded,       "onOpenLoaded",              "onOpenAdLoaded",             "OnOpenAdLoadedEvent"},
    {LoadFail,     "onOpenLoadFail",            "onOpenAdLoadFail",           "OnOpenAdFailedEvent"},
    {FailedToShow, "onOpenFailedToShow",        "onOpenAdFailedToShow",       "onOpenAdFailedToShow"},
    {Showed,       "onOpenShowed",              "onOpenAdShowed",             "OnOpenAdDisplayedEvent"},
    {Click,        "onOpenClick",               "onOpenAdClick",              "OnOpenAdClickEvent"},
    {Impresstion,  "onOpenImpresstion",         "onOpenAdImpresstion",        "onOpenAdImpresstionEvent"},
    {Dismissed,    "onOpenDismissed",           "onOpenAdDismissed",          "OnOpenAdDismissedEvent"},
    {Paid,         "onOpenPaid",                "onOpenAdPaid",               "OnOpenAdAdPaidEvent"}}},
  {Banner, {
    {Loaded,       "onBannerLoaded",            "onBNLoaded",                 "OnBannerAdLoadedEvent"},
    {LoadFail,     "onBannerLoadFail",          "onBNLoadFail",               "OnBannerAdLoadFailedEvent"},
    {Showed,       "onBannerOpen",              "onBNOpen",                   ""},
    {Click,        "onBannerClick",             "onBNClick",                  "OnBannerClickEvent"},
    {Impresstion,  "onBannerImpression",        "onBNImpression",             "OnBannerImpression"},
    {Dismissed,    "onBannerClose",             "onBNClose",                  ""},
    {Paid,         "onBannerPaid",              "onBNPaid",                   "OnBannerAdPaidEvent"}}},
  {BannerCl, {
    {Loaded,       "onBannerClLoaded",          "onBNClLoaded",               "OnBannerClAdLoadedEvent"},
    {LoadFail,     "onBannerClLoadFail",        "onBNClLoadFail",             "OnBannerClAdLoadFailedEvent"},
    {Showed,       "onBannerClOpen",            "onBNClOpen",                 "OnBannerClOpen"},
    {Click,        "onBannerClClick",           "onBNClClick",                "OnBannerClClickEvent"},
    {Impresstion,  "onBannerClImpression",      "onBNClImpression",           "OnBannerClImpression"},
    {Dismissed,    "onBannerClClose",           "onBNClClose",                "OnBannerClClose"},
    {Paid,         "onBannerClPaid",            "onBNClPaid",                 "OnBannerClAdPaidEvent"}}},
  {BannerRect, {
    {Loaded,       "onBannerRectLoaded",        "onBNRectLoaded",             "OnBannerRectAdLoadedEvent"},
    {LoadFail,     "onBannerRectLoadFail",      "onBNRectLoadFail",           "OnBannerRectAdLoadFailedEvent"},
    {Showed,       "onBannerRectOpen",          "onBNRectOpen",               ""},
    {Click,        "onBannerRectClick",         "onBNRectClick",              "OnBannerRectClickEvent"},
    {Impresstion,  "onBannerRectImpression",    "onBNRectImpression",         "OnBannerRectImpression"},
    {Dismissed,    "onBannerRectClose",         "onBNRectClose",              ""},
    {Paid,         "onBannerRectPaid",          "onBNRectPaid",               "OnBannerRectAdPaidEvent"}}},
  {BnNt, {
    {Loaded,       "onBNNTLoaded",              "onBNNativeLoaded",           "OnBnNtAdLoadedEvent"},
    {LoadFail,     "onBNNTLoadFail",            "onBNNativeLoadFail",         "OnBnNtAdLoadFailedEvent"},
    {Showed,       "onBNNTOpen",                "onBNNativeOpen",             ""},
    {Click,        "onBNNTClick",               "onBNNativeClick",            "OnBnNtClickEvent"},
    {Impresstion,  "onBNNTImpression",          "onBNNativeImpression",       "OnBnNtImpression"},
    {Dismissed,    "onBNNTClose",               "onBNNativeClose",            ""},
    {Paid,         "onBNNTPaid",                "onBNNativePaid",             "OnBnNtAdPaidEvent"}}},
  {NativeCl, {
    {Loaded,       "onNtClLoaded",              "onNativeClLoaded",           "OnNativeClLoadedEvent"},
    {LoadFail,     "onNtClLoadFail",            "onNativeClLoadFail",         "OnNativeClFailedEvent"},
    {FailedToShow, "onNtClFailedToShow",        "onNativeClFailedToShow",     "OnNativeClFailedToShow"},
    {Showed,       "onNtClShowed",              "onNativeClShowed",           "OnNativeClDisplayedEvent"},
    {Click,        "onNtClClick",               "onNativeClClick",            "OnNativeClClickEvent"},
    {Impresstion,  "onNtClImpresstion",         "onNativeClImpresstion",      "OnNativeClImpresstionEvent"},
    {Dismissed,    "onNtClDismissed",           "onNativeClDismissed",        "OnNativeClDismissedEvent"},
    {Paid,         "onNtClPaid",                "onNativeClPaid",             "OnNativeClAdPaidEvent"}}},
  {RectNt, {
    {Loaded,       "onRectNTLoaded",            "onRectNativeLoaded",         "OnRectNtAdLoadedEvent"},
    {LoadFail,     "onRectNTLoadFail",          "onRectNativeLoadFail",       "OnRectNtAdLoadFailedEvent"},
    {Click,        "onRectNTClick",             "onRectNativeClick",          "OnRectNtClickEvent"},
    {Impresstion,  "onRectNTImpression",        "onRectNativeImpression",     "OnRectNtImpression"},
    {Paid,         "onRectNTPaid",              "onRectNativePaid",           "OnRectNtAdPaidEvent"}}},
  {NativeFull, {
    {Loaded,       "onNtFullLoaded",            "onNativeFullLoaded",         "OnNativeFullLoadedEvent"},
    {LoadFail,     "onNtFullLoadFail",          "onNativeFullLoadFail",       "OnNativeFullFailedEvent"},
    {FailedToShow, "onNtFullFailedToShow",      "onNativeFullFailedToShow",   "onNativeFullFailedToShow"},
    {Showed,       "onNtFullShowed",            "onNativeFullShowed",         "OnNativeFullDisplayedEvent"},
    {Click,        "onNtFullClick",             "onNativeFullClick",          "OnNativeFullClickEvent"},
    {Impresstion,  "onNtFullImpresstion",       "onNativeFullImpresstion",    "OnNativeFullImpresstionEvent"},
    {Dismissed,    "onNtFullDismissed",         "onNativeFullDismissed",      "OnNativeFullDismissedEvent"},
    {FinishShow,   "",                          "onNativeFullFinishShow",     "OnNativeFullFinishShowEvent"},
    {Paid,         "onNtFullPaid",              "onNativeFullPaid",           "OnNativeFullAdPaidEvent"}}},
  {NativeIcFull, {
    {Loaded,       "onNtIcFullLoaded",          "onNativeIcFullLoaded",       "OnNativeIcFullLoadedEvent"},
    {LoadFail,     "onNtIcFullLoadFail",        "onNativeIcFullLoadFail",     "OnNativeIcFullFailedEvent"},
    {FailedToShow, "onNtIcFullFailedToShow",    "onNativeIcFullFailedToShow", "onNativeIcFullFailedToShow"},
    {Showed,       "onNtIcFullShowed",          "onNativeIcFullShowed",       "OnNativeIcFullDisplayedEvent"},
    {Click,        "onNtIcFullClick",           "onNativeIcFullClick",        "OnNativeIcFullClickEvent"},
    {Impresstion,  "onNtIcFullImpresstion",     "onNativeIcFullImpresstion",  "OnNativeIcFullImpresstionEvent"},
    {Dismissed,    "onNtIcFullDismissed",       "onNativeIcFullDismissed",    "OnNativeIcFullDismissedEvent"},
    {FinishShow,   "",                          "onNativeIcFullFinishShow",   "OnNativeIcFullFinishShowEvent"},
    {Paid,         "onNtIcFullPaid",            "onNativeIcFullPaid",         "OnNativeIcFullAdPaidEvent"}}},
  {Full, {
    {Loaded,       "onFullLoaded",              "onInterstitialLoaded",       "OnInterstitialLoadedEvent"},
    {LoadFail,     "onFullLoadFail",            "onInterstitialLoadFail",     "OnInterstitialFailedEvent"},
    {FailedToShow, "onFullFailedToShow",        "onInterstitialFailedToShow", "onInterstitialFailedToShow"},
    {Showed,       "onFullShowed",              "onInterstitialShowed",       "OnInterstitialDisplayedEvent"},
    {Click,        "onFullClick",               "onInterstitialClick",        "OnInterstitialClickEvent"},
    {Impresstion,  "onFullImpresstion",         "onInterstitialImpresstion",  "OnInterstitialImpresstionEvent"},
    {Dismissed,    "onFullDismissed",           "onInterstitialDismissed",    "OnInterstitialDismissedEvent"},
    {FinishShow,   "",                          "onInterstitialFinishShow",   "OnInterstitialFinishShowEvent"},
    {Paid,         "onFullPaid",                "onInterstitialPaid",         "OnInterstitialAdPaidEvent"}}},
  {FullRwInter, {
    {Loaded,       "onFullRwInterLoaded",       "onInterRwInterLoaded",       "OnInterRwInterLoadedEvent"},
    {LoadFail,     "onFullRwInterLoadFail",     "onInterRwInterLoadFail",     "OnInterRwInterLoadFailEvent"},
    {FailedToShow, "onFullRwInterFailedToShow", "onInterRwInterFailedToShow", "OnInterRwInterFailedToShowEvent"},
    {Showed,       "onFullRwInterShowed",       "onInterRwInterShowed",       "OnInterRwInterShowedEvent"},
    {Click,        "onFullRwInterClick",        "onInterRwInterClick",        "OnInterRwInterClickEvent"},
    {Impresstion,  "onFullRwInterImpresstion",  "onInterRwInterImpresstion",  "OnInterRwInterImpresstionEvent"},
    {Dismissed,    "onFullRwInterDismissed",    "onInterRwInterDismissed",    "OnInterRwInterDismissedEvent"},
    {FinishShow,   "",                          "onInterRwInterFinishShow",   "OnInterRwInterFinishShowEvent"},
    {Reward,       "onFullRwInterReward",       "onInterRwInterReward",       "OnInterRwInterRewardEvent"},
    {Paid,         "onFullRwInterPaid",         "onInterRwInterPaid",         "OnInterRwInterPaidEvent"}}},
  {FullRwRw, {
    {Loaded,       "onFullRwRwLoaded",          "onInterRwRwLoaded",          "OnInterRwRwLoadedEvent"},
    {LoadFail,     "onFullRwRwLoadFail",        "onInterRwRwLoadFail",        "OnInterRwRwLoadFailEvent"},
    {FailedToShow, "onFullRwRwFailedToShow",    "onInterRwRwFailedToShow",    "OnInterRwRwFailedToShowEvent"},
    {Showed,       "onFullRwRwShowed",          "onInterRwRwShowed",          "OnInterRwRwShowedEvent"},
    {Click,        "onFullRwRwClick",           "onInterRwRwClick",           "OnInterRwRwClickEvent"},
    {Impresstion,  "onFullRwRwImpresstion",     "onInterRwRwImpresstion",     "OnInterRwRwImpresstionEvent"},
    {Dismissed,    "onFullRwRwDismissed",       "onInterRwRwDismissed",       "OnInterRwRwDismissedEvent"},
    {FinishShow,   "",                          "onInterRwRwFinishShow",      "OnInterRwRwFinishShowEvent"},
    {Reward,       "onFullRwRwReward",          "onInterRwRwReward",          "OnInterRwRwRewardEvent"},
    {Paid,         "onFullRwRwPaid",            "onInterRwRwPaid",            "OnInterRwRwPaidEvent"}}},
  {Gift, {
    {Loaded,       "onGiftLoaded",              "onRewardLoaded",             "OnRewardedAdLoadedEvent"},
    {LoadFail,     "onGiftLoadFail",            "onRewardLoadFail",           "OnRewardedAdFailedEvent"},
    {FailedToShow, "onGiftFailedToShow",        "onRewardFailedToShow",       "OnRewardedAdFailedToDisplayEvent"},
    {Showed,       "onGiftShowed",              "onRewardShowed",             "OnRewardedAdDisplayedEvent"},
    {Click,        "onGiftClick",               "onRewardClick",              "OnRewardedAdClickEvent"},
    {Impresstion,  "onGiftImpresstion",         "onRewardImpresstion",        "OnRewardedImpresstionEvent"},
    {Dismissed,    "onGiftDismissed",           "onRewardDismissed",          "OnRewardedAdDismissedEvent"},
    {FinishShow,   "",                          "onRewardFinishShow",         "OnRewardedAdFinishShowEvent"},
    {Reward,       "onGiftReward",              "onRewardReward",             "OnRewardedAdReceivedRewardEvent"},
    {Paid,         "onGiftPaid",                "onRewardPaid",               "OnRewardedAdPaidEvent"}}},
  {Native, {}},  // it comes from a client of its own, past the bridges
};
// clang-format on

}

// Gives the rows of one kind in the order of the table, as a view into the map and not a copy. The
// list differs by kind, so a caller that walks it must not count on a certain row or position:
// RectNt has five rows, without FailedToShow, Showed and Dismissed, while Gift has ten, with
// FinishShow and Reward. A row may also have an empty callback, as FinishShow does, or an empty
// handler, as Showed and Dismissed of Banner do, and a caller that binds by these names has to
// skip the empty ones.
std::span<const AdRoute> routesOf(AdKind kind) {
  // find leaves a kind without an entry to the next line; at would throw for it, and a const map
  // has no operator[].
  const auto found = Routes.find(kind);
  // Empty both for a kind that the map lacks and for Native, whose list has no rows, so callers
  // can loop without a check. The vector in the map turns into a span over its own elements. Were
  // it copied on the way, the span would point at a destroyed temporary.
  return found == Routes.end() ? std::span<const AdRoute>() : found->second;
}

// Finds the names of a report when the kind is known. Null is an ordinary answer that callers have
// to check: Banner has no row for FailedToShow, so that pair gives null, and so does Native with
// any happening. Reward exists only for FullRwInter, FullRwRw and Gift. Full with Dismissed gives
// the row of onFullDismissed, onInterstitialDismissed and OnInterstitialDismissedEvent. A kind has
// at most one row for a happening, so the answer doesn't depend on the order of its rows.
const AdRoute* routeOf(AdKind kind, AdHappening happening) {
  // Only the span is local. Its rows belong to Routes, so a pointer to one of them outlives it.
  const auto routes = routesOf(kind);
  return engine::findBy(routes, happening, &AdRoute::happening);
}

// Finds the row of a callback without being told the kind, since the name already stands for both
// kind and happening. It compares the rows one after the other, about a hundred in all, once for
// each report posted. Null means that no row has the name, and AdEvents::post then drops the
// report. Only the callback column counts: onFullLoaded is found, while onInterstitialLoaded, the
// event of the same row, is not.
const AdRoute* routeOfCallback(std::string_view callback) {
  // FinishShow rows have an empty callback. Without this line an empty name would match the first
  // of them, and a report that no plugin makes would raise a finish event, such as
  // onNativeFullFinishShow.
  if (callback.empty()) return nullptr;
  // The map is walked in the order of the AdKind values, not in that of the table. The reference
  // matters: with a copy, the pointer returned below would point into a vector that ends with its
  // pass of the loop.
  for (const auto& [kind, routes] : Routes) {
    // The match is exact, letter for letter. Callbacks of Banner, BannerCl, BannerRect, BnNt and
    // RectNt are spelled with Impression and those of the other kinds with Impresstion; likewise
    // it is NT in onBNNTLoaded but Nt in onNtClLoaded. A spelling changed in the table alone would
    // cut off the bridge's reports without an error, as post drops unknown names in silence.
    const auto found = std::ranges::find(routes, callback, &AdRoute::callback);
    // The first match ends the search, so a callback name must stand in one row only. If a new
    // kind reused onGiftLoaded, the reports of one of the two would go out under the event of the
    // other.
    if (found != routes.end()) return &*found;
  }
  return nullptr;
}
