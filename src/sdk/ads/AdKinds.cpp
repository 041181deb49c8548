/*
 * Ties kinds of ad to their names through one table, and builds from the stored ad unit ids the
 * placement string for a policy that has none.
 */
#include "sdk/ads/AdKinds.h"

#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"

using enum AdKind;

namespace {

constexpr AdKindNames Kinds[]{
    {OpenAd, PLOpenDefault, 7, "show_ads_open_imp"},     {Banner, PLBnDefault, 0, "show_ads_bn_imp"},
    {BnNt, PLBnDefault, 10, "show_ads_bn_imp"},          {NativeCl, PLClDefault, 6, "show_ads_cl_imp"},
    {BannerCl, PLClDefault, 1, "show_ads_cl_imp"},       {BannerRect, PLRectDefault, 2, "show_ads_rect_imp"},
    {RectNt, PLRectNtDefault, 8, "show_ads_rect_imp"},   {Native, PLNtDefault, 12, "show_ads_nt_imp"},
    {NativeFull, PLFullDefault, 3, "show_ads_full_imp"}, {NativeIcFull, PLFullDefault, 9, "show_ads_full_imp"},
    {Full, PLFullDefault, 4, "show_ads_full_imp"},       {FullRwInter, PLFullDefault, 11, "show_ads_full_imp"},
    {FullRwRw, PLFullDefault, 5, "show_ads_full_imp"},   {Gift, PLGiftDefault, 5, "show_ads_reward_imp"},
};

}

std::span<const AdKindNames> allAdKinds() {
  return Kinds;
}

const AdKindNames& namesOf(AdKind kind) {
  // The result is dereferenced unchecked, so a kind needs its row in Kinds before it is asked for
  // here.
  return *std::ranges::find(Kinds, kind, &AdKindNames::kind);
}

std::string formatOf(AdKind kind) {
  return FIRhelper::getAdformatAdmob(namesOf(kind).formatCode);
}

std::string builtInPlacements(AdKind kind) {
  // For Gift a setting of idA;idB makes gift_default,-1,idA;idB, and NativeCl puts the same ids
  // into two entries joined by #. With no setting the string ends after the second comma.
  const std::string ids = ",-1," + PrefsBase::getString("ads_unit_" + std::string(engine::nameOf(kind)), "");
  if (kind == BannerRect) return "rect_splash" + ids;
  if (kind == NativeCl) return PLClDefault + ids + "#cl_win_lose2" + ids;
  return std::string(namesOf(kind).defaultPlacement) + ids;
}
