#include "sdk/ads/AdKinds.h"

#include "sdk/app/PrefsBase.h"

using enum AdKind;

namespace {

constexpr AdKindNames Kinds[]{
    {OpenAd, "openad", "openad_default", "onOpenAd"},
    {Banner, "banner", "bn_default", "onBN"},
    {BnNt, "native_banner", "bn_default", "onBNNative"},
    {NativeCl, "native_collapse", "cl_default", "onNativeCl"},
    {BannerCl, "banner_collapse", "cl_default", "onBNCl"},
    {BannerRect, "banner_rect", "rect_default", "onBNRect"},
    {RectNt, "native_rect", "rectnt_default", "onRectNative"},
    {Native, "native_custome", "nt_default", ""},
    {NativeFull, "native_full", PLFullDefault, "onNativeFull"},
    {NativeIcFull, "native_full", PLFullDefault, "onNativeIcFull"},
    {Full, "interstitial", PLFullDefault, "onInterstitial"},
    {FullRwInter, "rewarded_interstitial", PLFullDefault, "onInterRwInter"},
    {FullRwRw, "rewarded", PLFullDefault, "onInterRwRw"},
    {Gift, "rewarded", PLGiftDefault, "onReward"},
};

// The last word of an event's name, or none.
std::string_view wordFor(AdKind kind, AdHappening happening) {
  const bool isBanner = kind == Banner || kind == BannerCl || kind == BannerRect || kind == BnNt;
  const std::string_view word = engine::nameOf(happening);
  switch (happening) {
    case AdHappening::FailedToShow:
      return isBanner || kind == RectNt ? "" : word;
    case AdHappening::Showed:
      return isBanner ? "Open" : kind == RectNt ? "" : word;
    case AdHappening::Dismissed:
      return isBanner ? "Close" : kind == RectNt ? "" : word;
    case AdHappening::Impresstion:
      return isBanner || kind == RectNt ? "Impression" : word;
    case AdHappening::FinishShow:
      return coversScreen(kind) && kind != OpenAd ? word : "";
    case AdHappening::Reward:
      return isRewarded(kind) ? word : "";
    default:
      return word;
  }
}

}

std::span<const AdKindNames> allAdKinds() {
  return Kinds;
}

const AdKindNames& namesOf(AdKind kind) {
  return *std::ranges::find(Kinds, kind, &AdKindNames::kind);
}

std::string eventName(AdKind kind, AdHappening happening) {
  const std::string_view prefix = namesOf(kind).eventPrefix, word = wordFor(kind, happening);
  return prefix.empty() || word.empty() ? "" : std::string(prefix) + std::string(word);
}

std::string builtInPlacements(AdKind kind) {
  const std::string ids = ",-1," + PrefsBase::getString("ads_unit_" + std::string(engine::nameOf(kind)), "");
  if (kind == BannerRect) return "rect_splash" + ids;
  if (kind == NativeCl) return "cl_default" + ids + "#cl_win_lose2" + ids;
  return std::string(namesOf(kind).defaultPlacement) + ids;
}
