// The ads that stand beside the game: each comes on the screen as soon as it is both wanted and loaded, and banners are
// loaded anew when they have stood there for long.
#include "engine/Time.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/admob/AdsAdmobMy.h"
#include "sdk/ads/admob/AdsAdmobMyBridge.h"
#include "sdk/ads/AdsHelper.h"

using enum AdKind;

namespace {

constexpr int ShortestTimer = 5;  // seconds; a setting below it switches its timer off
constexpr int ReloadsWhenCollapsed = 1, ChangesToBanner = 2;

bool fillsBannerSlot(AdKind kind) {
  return kind == Banner || kind == BnNt;
}

// Adds the frame's time and then compares, so each call moves the timer on. Callers put it last in
// their conditions, and the timer stands still while an earlier one fails.
bool reaches(float& timer, int seconds) {
  timer += engine::Time::frame();
  return timer >= static_cast<float>(seconds);
}

}

AdPlacementBanner* AdsAdmobMy::view(AdKind kind, const std::string& placement) {
  return dynamic_cast<AdPlacementBanner*>(getPl(kind, placement));
}

// Banner and BnNt share tShowBannerNm. NativeCl and RectNt would end up there too, so the callers
// that start a timer on showing or loading leave them out first.
float& AdsAdmobMy::timerOf(AdKind kind) {
  return kind == BannerCl ? tShowBannerCl : kind == BannerRect ? tShowBannerRect : tShowBannerNm;
}

// Marks the placement as wanted, then shows it or loads it. False with a known placement means
// that a load was asked for; since isShow stays set, onViewLoaded brings the ad on the screen when
// it comes.
bool AdsAdmobMy::showView(AdKind kind, const std::string& placement, const AdLayout& layout, AdCallBack cb) {
  AdPlacementBanner* const adpl = view(kind, placement);
  if (!adpl) {
    tell(cb, AD_State::AD_LOAD_FAIL);
    return false;
  }
  for (const auto& [name, other] : dicPL(kind)) {  // the plugin has one view of each kind
    auto& banner = static_cast<AdPlacementBanner&>(*other);
    banner.isShow = &banner == adpl;
    banner.isRealShow = banner.isRealShow && banner.isShow;
  }
  layouts[kind] = layout;
  adpl->posBanner = layout.pos;
  adpl->setSetPlacementShow(placement);
  if (kind == BannerCl) {
    const AdCfPlacement* const rule = advhelper->getCfAdsPlacement(placement, -1);
    // Without a rule the flag is -1, which matches neither ReloadsWhenCollapsed nor
    // ChangesToBanner, so closing the banner sets off neither.
    flagChangecl2Nm = rule ? rule->flagShow : -1;
    tChangeCl2Nm = 0;
  }

  if (kind == NativeCl && !adpl->isloaded && showFormerNativeCl(static_cast<AdPlacementNative&>(*adpl))) {
    load(kind, placement, std::move(cb));
    return true;
  }
  // A refusal by the plugin is treated like a missing ad: the loaded flag is dropped and a new
  // load begins.
  if (!adpl->isloaded || !bringOnScreen(kind, *adpl)) {
    adpl->isloaded = false;
    load(kind, placement, std::move(cb));
    return false;
  }
  const AdECPMItem* const item = adpl->adECPM.current();
  // timeShow is set when the ad loads. With timeReloadBanner at 60, an ad loaded at second 1000 is
  // still fresh at 1060 and stale at 1061; it stays on the screen while the next one loads.
  const bool isStale = item && SdkUtil::CurrentTimeSeconds() - item->timeShow > advhelper->currConfig.timeReloadBanner;
  if (kind == Banner && isStale && !adpl->isLoading) start(waitLoadNextBanner(kind, adpl));
  tell(cb, AD_State::AD_LOAD_OK);
  return true;
}

// The ad that was shown last stands in until the new one is loaded.
bool AdsAdmobMy::showFormerNativeCl(AdPlacementNative& adpl) {
  return adpl.hasLoaded && bringOnScreen(NativeCl, adpl);
}

bool AdsAdmobMy::bringOnScreen(AdKind kind, AdPlacementBanner& adpl) {
  adpl.isRealShow = requestView(kind, adpl.placement);
  if (!adpl.isRealShow) return false;
  // A stopped timer starts from zero, while a running one keeps its count, so showing the view
  // again doesn't put off the reload.
  if (kind != NativeCl && kind != RectNt && timerOf(kind) < 0) timerOf(kind) = 0;
  if (kind == BannerCl) statusShowCl = 1;
  const int network = kind == BnNt ? AdNetwork::AdmobNative : adsType;
  if (fillsBannerSlot(kind) && advhelper->bnCurrShow == network) advhelper->hideOtherBanner(network);
  return true;
}

void AdsAdmobMy::hide(AdKind kind) {
  for (const auto& [name, adpl] : dicPL(kind)) {
    auto& banner = static_cast<AdPlacementBanner&>(*adpl);
    banner.isShow = banner.isRealShow = false;
    if (kind == NativeCl) onNativeClGone(static_cast<AdPlacementNative&>(banner));
  }
  if (kind == Banner || kind == BannerRect) timerOf(kind) = Stopped;
  if (kind == BannerCl) StatusClViewShow = 0;
  requestHide(kind);
}

// Clearing isloaded makes the next showView load again. The collapsible banner is also destroyed
// in the plugin; the other kinds are just hidden there.
void AdsAdmobMy::destroy(AdKind kind) {
  hide(kind);
  for (const auto& [name, adpl] : dicPL(kind)) adpl->isloaded = false;
  if (kind == BannerCl) AdsAdmobMyBridge::Instance()->destroyBannerCl();
}

void AdsAdmobMy::tryLoad(AdKind kind, AdPlacementBase& adpl) {
  if (AdECPMItem* const item = adpl.adECPM.current(); item && kind == BannerCl) {
    item->timeShow = item->time4Count = item->countTimeShow = 0;
  }
  AdsOverPlugin::tryLoad(kind, adpl);
}

// ---- Reports

void AdsAdmobMy::onReport(AdKind kind, AdHappening happening, AdPlacementBase& placement, const AdReport&) {
  if (coversScreen(kind)) return;
  auto& adpl = static_cast<AdPlacementBanner&>(placement);
  if (kind == Native) return serveWaitingView(adpl);  // only its loads are reported here
  if (happening == AdHappening::Loaded) onViewLoaded(kind, adpl);
  // The first impression marks the ad as used up, so the next showView loads a new one. The
  // exchange stands last, so that other reports don't set the flag.
  if (happening == AdHappening::Impresstion && isRenewed(kind) && !std::exchange(adpl.isCheckNewIds, true)) {
    adpl.isloaded = false;
  }
  if (kind == NativeCl) onNativeClReport(happening, static_cast<AdPlacementNative&>(adpl));
  if (kind != BannerCl) return;
  if (happening == AdHappening::Showed) OnBannerClOpen();
  if (happening == AdHappening::Dismissed) OnBannerClClose(adpl);
  if (happening == AdHappening::Click) statusShowCl = 2;
}

void AdsAdmobMy::onViewLoaded(AdKind kind, AdPlacementBanner& adpl) {
  if (AdECPMItem* const item = adpl.adECPM.current()) item->timeShow = SdkUtil::CurrentTimeSeconds();
  if (auto* const native = dynamic_cast<AdPlacementNative*>(&adpl)) native->hasLoaded = true;
  if (fillsBannerSlot(kind)) advhelper->onBannerLoadOk(adsType);
  // Not wanted at the moment, so it stays loaded until showView asks for it.
  if (!adpl.isShow) return;
  if (kind != NativeCl && kind != RectNt) timerOf(kind) = 0;
  if (kind == BannerCl && tChangeCl2Nm < 0) tChangeCl2Nm = 0;
  bringOnScreen(kind, adpl);
}

void AdsAdmobMy::onWaterfallFailed(AdKind kind, AdPlacementBase& adpl) {
  if (fillsBannerSlot(kind)) advhelper->onBannerLoadFail(adsType);
  if (kind == Native) failWaitingViews(adpl);
}

void AdsAdmobMy::onNativeClReport(AdHappening happening, AdPlacementNative& adpl) {
  // flagCountShow is true while the showing isn't counted yet. Taking it here keeps a second
  // Showed report from raising the count again.
  if (happening == AdHappening::Showed && adpl.isRealShow && std::exchange(adpl.flagCountShow, false)) {
    ++advhelper->ntclCountShowing;
    advhelper->onBnClCb(adpl.showPl, AD_State::AD_SHOW);
  }
  const bool isOver = happening == AdHappening::Dismissed || happening == AdHappening::FailedToShow;
  // hide() clears isRealShow itself, so a close reported after it is passed over here.
  if (!isOver || !adpl.isRealShow) return;
  adpl.isloaded = adpl.isShow = adpl.isRealShow = false;
  onNativeClGone(adpl);
  advhelper->prebannerwhenCloseNtCl();
  if (std::exchange(advhelper->statusShowBannerAfterCloseNtCl, 0) == 1 && advhelper->isShowBanner) {
    advhelper->showPlainBannerAgain();
  }
}

// The player has closed it, or the game has hidden it, of which the plugin reports nothing.
void AdsAdmobMy::onNativeClGone(AdPlacementNative& adpl) {
  // Lowers the count just once for each counted showing: a show takes it from 0 to 1 and clears
  // the flag, the close takes it back to 0 and sets the flag, and a hide after that returns here.
  if (std::exchange(adpl.flagCountShow, true)) return;
  --advhelper->ntclCountShowing;
  advhelper->onBnClCb(adpl.showPl, AD_State::AD_CLOSE);
}

void AdsAdmobMy::OnBannerClOpen() {
  if (statusShowCl != 1) return;
  ++StatusClViewShow;
  // With type 0 the reload timer rests while the banner is open; OnBannerClClose can start it
  // again from zero.
  if (advhelper->currConfig.typeAutoReloadBannerCl == 0) tShowBannerCl = Stopped;
}

void AdsAdmobMy::OnBannerClClose(const AdPlacementBanner& adpl) {
  // An opening after a click isn't counted, so without the limit its close could take the number
  // below zero.
  StatusClViewShow = std::max(StatusClViewShow - 1, 0);
  if (!adpl.isRealShow) return;
  if (flagChangecl2Nm == ChangesToBanner) changeToBanner(adpl);
  const bool reloads = flagChangecl2Nm == ReloadsWhenCollapsed && advhelper->currConfig.typeAutoReloadBannerCl == 0;
  if (reloads && StatusClViewShow == 0) tShowBannerCl = 0;
}

void AdsAdmobMy::changeToBanner(const AdPlacementBanner& collapsible) {
  adLog("ads bncl admobmy change collapse to banner");
  // Both timers stop first, or onFrame could set off the change or a reload again.
  tChangeCl2Nm = tShowBannerCl = Stopped;
  advhelper->hideBannerCollapse(false);
  // The banner takes over the place of the collapsible one: position 0 means the top, any other
  // value the bottom.
  advhelper->showBanner(advhelper->memPlacementBn,
                        {.location = collapsible.posBanner != 0 ? AD_BANNER_POS::BOTTOM : AD_BANNER_POS::TOP,
                         .orien = advhelper->bnOrien,
                         .width = static_cast<int>(layouts[BannerCl].width),
                         .maxH = advhelper->bnMaxH,
                         .dxCenter = layouts[BannerCl].dxCenter});
}

// ---- Timers

void AdsAdmobMy::onFrame() {
  const AdsHelper& ads = *advhelper;
  const ObjectAdsCf& policy = ads.currConfig;
  runReloadTimer(Banner, ads.memPlacementBn, policy.timeAutoReloadBanner, "ads bn admobmy autoreload");
  if (flagChangecl2Nm == ChangesToBanner && tChangeCl2Nm >= 0 && policy.timeChangeCl2Banner >= ShortestTimer) {
    const AdPlacementBanner* const adpl = view(BannerCl, ads.memPlacementBn);
    if (adpl && adpl->isRealShow && reaches(tChangeCl2Nm, policy.timeChangeCl2Banner)) changeToBanner(*adpl);
  }
  runReloadTimer(BannerCl, ads.memPlacementCl, policy.timeAutoReloadBannerCl, "ads bncl admobmy autoreload");
  runReloadTimer(BannerRect, ads.memPlacementRect, policy.timeAutoReloadBanner, "ads rect admobmy autoreload");
}

// The collapsible banner's timer also runs while it isn't on the screen.
void AdsAdmobMy::runReloadTimer(AdKind kind, const std::string& placement, int seconds, const char* line) {
  if (timerOf(kind) < 0 || seconds < ShortestTimer) return;
  AdPlacementBanner* const adpl = view(kind, placement);
  if (!adpl || (!adpl->isRealShow && kind != BannerCl) || !reaches(timerOf(kind), seconds)) return;
  adLog(line);
  start(waitLoadNextBanner(kind, adpl));
}

engine::Routine AdsAdmobMy::waitLoadNextBanner(AdKind kind, AdPlacementBanner* adpl) {
  // Set ahead of the wait, so that showView doesn't start a second reload meanwhile; the stopped
  // timer does the same for onFrame.
  adpl->isLoading = true;
  timerOf(kind) = Stopped;
  co_await engine::Seconds(0.1f);
  if (kind == Banner) adpl->countLoad = 0;
  // Back to the head of the list, wherever the last load ended.
  adpl->adECPM.idxCurrEcpm = 0;
  tryLoad(kind, *adpl);
}
