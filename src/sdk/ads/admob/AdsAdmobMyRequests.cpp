// Which request of the bridge serves which kind of ad, and what a payment is reported as.
#include "sdk/ads/AdLog.h"
#include "sdk/ads/admob/AdmobPayment.h"
#include "sdk/ads/admob/AdsAdmobMy.h"
#include "sdk/ads/admob/AdsAdmobMyBridge.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/app/PrefsBase.h"

using enum AdKind;

namespace {

constexpr int Landscape = static_cast<int>(App_Open_ad_Orien::Orien_Landscape);

AdsAdmobMyBridge& bridge() {
  return *AdsAdmobMyBridge::Instance();
}

}

AdEvents& AdsAdmobMy::events() const {
  return AdsAdmobMyBridge::events;
}

// Caps the configured delay at 30: 12 stays 12, and 45 becomes 30.
float AdsAdmobMy::delayOfLaterIds() const {
  return static_cast<float>(std::min(timeDeltaLoad, 30));
}

// True means that a request has gone out, not that an ad is there. A Full id with the wrong prefix
// is turned down before the bridge is asked; other kinds skip that check.
bool AdsAdmobMy::requestLoad(AdKind kind, const AdPlacementBase& adpl, const std::string& adsId) {
  if (kind == Full && !adsId.starts_with(PrefsBase::getString("ads_unit_prefix", ""))) {
    return adRefusal("ads full {0} admobmy {1} is no AdMob unit", adpl.placement, adsId);
  }
  const std::string& name = adpl.placement;
  // clang-format off
  switch (kind) {
    case OpenAd:       bridge().loadOpenAd(name, adsId); break;
    case Banner:       bridge().loadBanner(name, adsId); break;
    case BannerCl:     bridge().loadBannerCl(name, adsId); break;
    case BannerRect:   bridge().loadBannerRect(name, adsId); break;
    case BnNt:         bridge().loadBnNt(name, adsId); break;
    // The native kinds that take an orientation are asked for in landscape, whatever the screen's
    // own orientation is.
    case NativeCl:     bridge().loadNativeCl(name, adsId, Landscape); break;
    case RectNt:       bridge().loadRectNt(name, adsId); break;
    case NativeFull:   bridge().loadNativeFull(name, adsId, Landscape); break;
    case NativeIcFull: bridge().loadNativeIcFull(name, adsId, Landscape); break;
    case Full:         bridge().loadFull(name, adsId); break;
    case FullRwInter:  bridge().loadFullRwInter(name, adsId); break;
    case FullRwRw:     bridge().loadFullRwRw(name, adsId); break;
    case Gift:         bridge().loadGift(name, adsId); break;
    // Bypasses the bridge: the engine's ad client is asked, and the answer comes back through the
    // callbacks of requestNative.
    case Native:       requestNative(name, adsId); break;
  }
  // clang-format on
  return true;
}

bool AdsAdmobMy::requestShow(AdKind kind, const AdPlacementFull& adpl, const AdShow& how) {
  const std::string& name = adpl.placement;
  if (isNativeFull(kind)) {
    // Both methods take the same arguments, so a member pointer picks the one to call and the list
    // is written once.
    const auto show = kind == NativeFull ? &AdsAdmobMyIF::showNativeFull : &AdsAdmobMyIF::showNativeIcFull;
    return (bridge().*show)(name, how.isHideBtClose, how.timeClose, how.timeNtDl, how.isAutoCloseWhenClick);
  }
  if (kind == OpenAd) return bridge().showOpenAd(name);
  if (kind == FullRwInter) return bridge().showFullRwInter(name);
  if (kind == FullRwRw) return bridge().showFullRwRw(name);
  // The last branch catches whatever isn't named above, so a new kind would be shown as Full until
  // it gets a line of its own.
  return kind == Gift ? bridge().showGift(name) : bridge().showFull(name);
}

bool AdsAdmobMy::requestView(AdKind kind, const std::string& placement) {
  // showView stores the layout before it comes here, and a load that ends later reads the same
  // stored layout through onViewLoaded.
  const AdLayout& at = layouts[kind];
  // The cast cuts off the fraction, so 320.7 becomes 320; BannerRect and RectNt pass at.width
  // uncut.
  const int width = static_cast<int>(at.width), orien = static_cast<int>(advhelper->bnOrien);
  switch (kind) {
    case Banner:
      return bridge().showBanner(placement, at.pos, width, at.maxH, orien, at.dxCenter);
    case BannerCl:
      return bridge().showBannerCl(placement, at.pos, width, at.maxH, orien, at.dxCenter);
    case BannerRect:
      return bridge().showBannerRect(placement, at.pos, at.width, at.maxH, at.dxCenter, at.dyVertical);
    case BnNt:
      return bridge().showBnNt(placement, at.pos, width, at.maxH, orien, at.dxCenter,
                               PrefsBase::getInt("cf_bnnt_refresh", 0));
    case NativeCl:
      return bridge().showNativeCl(placement, at.pos, width, at.dxCenter, at.isHideBtClose,
                                   advhelper->isNtclCloseWhenClick == 1);
    case RectNt:
      return bridge().showRectNt(placement, at.pos, at.orien, at.width, at.height, at.dxCenter, at.dyVertical);
    default:
      // A kind without a case above counts as not shown, and bringOnScreen then leaves isRealShow
      // false.
      return false;
  }
}

void AdsAdmobMy::requestHide(AdKind kind) {
  if (kind == Banner) bridge().hideBanner();
  if (kind == BannerCl) bridge().hideBannerCl();
  if (kind == BannerRect) bridge().hideBannerRect();
  if (kind == BnNt) bridge().hideBnNt();
  if (kind == NativeCl) bridge().hideNativeCl();
  if (kind == RectNt) bridge().hideRectNt();
}

void AdsAdmobMy::requestClear(AdKind kind, const AdPlacementBase& adpl) {
  // Kinds other than Gift share the clearing of Full.
  kind == Gift ? bridge().clearCurrGift(adpl.placement) : bridge().clearCurrFull(adpl.placement);
}

void AdsAdmobMy::onPaid(AdKind kind, AdPlacementBase& adpl, const AdReport& report) {
  // coversScreen has to come first: the placement of a banner is no AdPlacementFull, and the cast
  // must not be reached for it.
  reportAdmobPayment(kind, adpl.showPl, report, coversScreen(kind) && static_cast<AdPlacementFull&>(adpl).isShow2);
  if (isNativeFull(kind)) advhelper->setEcpmNtFull4Fb(report.valueMicros);
}
