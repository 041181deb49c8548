// The ads that stand beside the game. A plain banner comes from the networks of its order, every other kind from AdMob.
#include "engine/At.h"
#include "engine/Owned.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/natives/AdsNativeObject.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/AutoPerformanceOptimizer.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/PrefsBase.h"

using adtext::prefixed;
using enum AD_State;

namespace {

// "cl_home" becomes "bn_home", so one placement can pass between the collapsible and the plain
// request and be looked up under the name of the kind now asked for.
std::string asBanner(const std::string& placement) {
  return placement.starts_with("cl_") ? engine::replaced(placement, "cl_", "bn_") : prefixed("bn_", placement);
}

std::string asCollapsible(const std::string& placement) {
  return placement.starts_with("bn_") ? engine::replaced(placement, "bn_", "cl_") : prefixed("cl_", placement);
}

// A negative level means the caller gave none, and the common level stands in for it. Level 0
// counts as given.
int levelOr(int lvShow) {
  return lvShow < 0 ? GameRes::LevelCommon() : lvShow;
}

// isHideBtClose comes out false only for flagCollapse 2; with 0 or 1 it is true.
AdLayout layoutOf(const BannerOptions& options) {
  return {.pos = static_cast<int>(options.location),
          .width = static_cast<float>(options.width),
          .maxH = options.maxH,
          .dxCenter = options.dxCenter,
          .isHideBtClose = options.flagCollapse != 2};
}

// The policy may keep banners from old versions of the system.
bool isSystemTooOld() {
  // With no stored limit the default 0 holds back no version. A stored 26 refuses version 25 and
  // lets 26 through.
  return SdkUtil::getAndroidBuildVersion() < PrefsBase::getInt("android_build_ver_show_bn", 0);
}

// Without an optimizer instance the device counts as not low-end, so the banner isn't held back.
bool isLowEndDevice() {
  const auto optimizer = AutoPerformanceOptimizer::Instance();
  return optimizer && optimizer->devicesIsLowEnd;
}

}

// ---- The plain banner

void AdsHelper::showBanner(std::string placement, BannerOptions options) {
  // This hands over before any banner field is written. showBannerCollapse may come back here for
  // its plain banner, but then with flagCollapse 0, so the two can't call each other in a loop.
  if (options.flagCollapse > 0 && useNativeCollapse == 0) return void(showBannerCollapse(placement, options));
  placement = asBanner(placement);
  adLog(
      "ads bn {0} showBanner location={1}, isCollapse={2}, width={3}, dxCenter={4} isShowBNAdsMob=False dfFlagShow={5}",
      placement, engine::nameOf(options.location), options.flagCollapse, options.width, options.dxCenter,
      options.dfFlagShow);
  if (isOff(AdSwitch::Banner)) return adLog("ads bn {0} showBanner is removee ads or disable", placement);

  // The request is remembered before the gates below are asked, because checkWaitingBanner and
  // watchBanner later rebuild it from these fields. A request that is refused further down
  // therefore still replaces the previous one.
  isShowBanner = true;
  memPlacementBn = placement;
  bnPos = options.location;
  bnNmFlagCl = options.flagCollapse;
  bnWidth = options.width;
  bnDxCenter = options.dxCenter;
  bnOrien = options.orien;
  bnMaxH = options.maxH;
  // -1 means nobody waits; 0 starts the wait that checkWaitingBanner counts up.
  bnIsWaitSessionAndStart = passesBannerStart(placement, "showBanner") ? -1 : 0;
  const int level = levelOr(options.lvShow);
  // Only a session or start time not yet reached leads to a wait. A refusal by the placement's own
  // rule ends the request with bnIsWaitSessionAndStart at -1, so it isn't tried again from there.
  if (bnIsWaitSessionAndStart == 0 || !allowsBanner(placement, level, options.dfFlagShow)) return;
  const bool withNativeCl = options.flagCollapse > 0 && allowsNativeCl(placement, level, options.dfFlagShow);
  if (isSystemTooOld()) return;

  // A plain request takes the place over. A collapsible ad that loads after this finds bnIsCl
  // false and hides itself instead of the banner.
  bnIsCl = false;
  if (bannerOrder().empty()) initListBN();
  // showBNCircle takes its networks from this turn, so the turn has to begin before bringBanner
  // runs.
  bnTurn.begin(bannerOrder(), idxBNShowCircle);
  // Before initialisation has succeeded the request is only kept in the fields above, with this
  // flag set. Taking the banners down clears the flag again.
  isWaitShowBanner = !isInitSuc;
  if (isWaitShowBanner) return adLog("ads bn helper wait show banner");
  bringBanner(placement, options, withNativeCl);
}

// Behind a native ad that collapses, the banner is only loaded.
void AdsHelper::bringBanner(const std::string& placement, const BannerOptions& options, bool withNativeCl) {
  if (withNativeCl) adLog("ads bn helper showbanner show cl");
  // This becomes true only when showNtCl reports success. A native ad that was allowed but not
  // shown leads to a directly shown banner, as if none had been asked for.
  statusShowBannerAfterCloseNtCl =
      withNativeCl && adsAdmobMy && adsAdmobMy->showNtCl(asCollapsible(placement), layoutOf(options));
  if (isLowEndDevice()) {
    adLog("ads bn helper showbanner not show when low devies low=True");
    // Hiding also clears isShowBanner, so a network that fails late doesn't carry the walk on to
    // the next one.
    return hideBanner(false);
  }
  // Only the show path moves idxBNShowCircle on; loading leaves it alone. So
  // prebannerwhenCloseNtCl has a step to take back only when the banner was shown directly.
  isPreBannerWhenCloseNtCl = !statusShowBannerAfterCloseNtCl;
  if (statusShowBannerAfterCloseNtCl) {
    adLog("ads bn helper showbanner has cl and load bn");
    // A native ad is allowed here only when useNativeCollapse isn't 0, so loadBanner doesn't turn
    // to the collapsible banner in spite of the true. It begins the turn afresh and passes the
    // start gates once more.
    loadBanner(placement, true, options.dfFlagShow, options.lvShow);
  } else {
    adLog("ads bn helper showbanner not cl and show bn");
    showBNCircle(placement);
  }
}

// Both limits must be met, and a value equal to its limit passes: with bnSessionShow 2, session 1
// is refused and session 2 goes on to the time check. The request name serves the log alone.
bool AdsHelper::passesBannerStart(const std::string& placement, std::string_view request) const {
  const Visit now = visit();
  if (now.session < currConfig.bnSessionShow) {
    return adRefusal("ads bn {0} {1} is not miss session show cf={2} curr={3}", placement, request,
                     currConfig.bnSessionShow, now.session);
  }
  return now.timeEnterGame >= static_cast<float>(currConfig.bnTimeStartShow) ||
         adRefusal("ads bn {0} {1} is not miss time start show cf={2} curr={3}", placement, request,
                   currConfig.bnTimeStartShow, now.timeEnterGame);
}

// A placement without a rule is allowed. With lvStart 5, level 4 is refused and level 5 passes.
bool AdsHelper::allowsBanner(const std::string& placement, int level, int dfFlagShow) {
  const AdCfPlacement* const rule = getCfAdsPlacement(placement, dfFlagShow);
  if (!rule) return true;
  if (rule->flagShow < 1) return adRefusal("ads bn {0} showBanner is cf not show", placement);
  return level >= rule->lvStart || adRefusal("ads bn {0} showBanner is cf not miss condition lv show cf={1} lv={2}",
                                             placement, rule->lvStart, level);
}

// The rule is looked up under the "cl_" name, so the native ad can be switched off while the plain
// banner of the same placement stays on. Without a rule the Collapsible bit of fullFlagFor2vscl
// decides alone.
bool AdsHelper::allowsNativeCl(const std::string& placement, int level, int dfFlagShow) {
  const AdCfPlacement* const rule = getCfAdsPlacement(asCollapsible(placement), dfFlagShow);
  if (rule && (rule->flagShow <= 0 || level < rule->lvStart)) return false;
  return (currConfig.fullFlagFor2vscl & ObjectAdsCf::Collapsible) ||
         adRefusal("ads bn {0} showbanner not show cl currConfig.fullFlagFor2vscl={1}", placement,
                   currConfig.fullFlagFor2vscl);
}

// A request that is made again has the same place, and asks by the usual rule and the player's level.
BannerOptions AdsHelper::rememberedBanner(int flagCollapse) const {
  return {bnPos, bnOrien, flagCollapse, bnWidth, bnMaxH, bnDxCenter};
}

// The 0 for flagCollapse matters: it makes showBanner treat this as a plain banner and not send it
// back to showBannerCollapse.
BannerOptions AdsHelper::rememberedCollapse() const {
  return {bnCollapsePos, bnOrien, 0, bnClWidth, bnMaxH, bnClDxCenter};
}

void AdsHelper::showPlainBannerAgain() {
  showBanner(memPlacementBn, rememberedBanner());
}

// Only a new request ends this wait; hiding the banner doesn't.
void AdsHelper::checkWaitingBanner() {
  constexpr float Every = 5;  // seconds
  // The field is flag and timer in one. A negative value leaves before the addition, otherwise
  // each call adds the time of one frame, so this must run once per frame for the five seconds to
  // be right.
  if (bnIsWaitSessionAndStart < 0 || (bnIsWaitSessionAndStart += engine::Time::frame()) < Every) return;
  // A failed check puts the timer back to 0 and so starts the next five seconds.
  bnIsWaitSessionAndStart = passesBannerStart(memPlacementBn, "showBanner") ? -1 : 0;
  // bnNmFlagCl carries the collapse flag of the first request, which would otherwise be lost by
  // waiting.
  if (bnIsWaitSessionAndStart < 0) showBanner(memPlacementBn, rememberedBanner(bnNmFlagCl));
}

// A load that comes before the session or start time is dropped, not queued; only showBanner
// starts a wait. The gate is asked before the collapsible branch, so it holds for both kinds.
void AdsHelper::loadBanner(std::string placement, bool isCollapse, int dfFlagShow, int lvShow) {
  if (!passesBannerStart(placement, "loadBanner")) return;
  if (isCollapse && useNativeCollapse == 0) return loadBannerCollapse(placement, dfFlagShow, lvShow);
  placement = asBanner(placement);
  if (isOff(AdSwitch::Banner)) return adLog("ads bn {0} loadBanner is removee ads or disable", placement);
  if (bannerOrder().empty()) initListBN();
  bnTurn.begin(bannerOrder(), idxBNShowCircle);
  adLog("ads bn {0} loadBanner isCollapse={1}", placement, isCollapse);
  loadBnCircle(placement);
}

// Null ends the walk in both callers. It comes from a turn with no network left, which is logged
// and reported, or from LastResort when adsAdmob isn't there.
AdsBase* AdsHelper::nextBannerNetwork(std::string_view walk) {
  const auto id = bnTurn.next();
  if (id) return *id == AdNetwork::LastResort ? adsAdmob.get() : registered(*id);
  adLog("ads bn err {0} listStepShowBNCircle.Count={1} listStepShowBNRe.Count={2} cir:{3}#re:{4}", walk,
        listStepShowBNCircle.size(), listStepShowBNRe.size(), adtext::listed(listStepShowBNCircle),
        adtext::listed(listStepShowBNRe));
  FIRhelper::logEvent("ErrShowBanner");
  return nullptr;
}

// Needs a turn begun by showBanner. Each call tries one network; a failure calls it again for the
// next, until the turn has none left. While the turn is in its ring, each try also moves the
// shared idxBNShowCircle on, which is where a later request begins.
void AdsHelper::showBNCircle(const std::string& placement) {
  if (bnTurn.isInRing()) bannerOrder().advance(idxBNShowCircle);
  AdsBase* const ads = nextBannerNetwork("showBNCircle");
  if (!ads) return;
  const auto onState = engine::owned(this, [this, placement](AD_State state) {
    // While bnIsCl is set the place belongs to the collapsible banner, so a plain one that
    // finishes loading is hidden again.
    if (state == AD_LOAD_OK && bnIsCl) hideBanner(false);
    // Once the banner was hidden, isShowBanner is false and a late failure must not bring up
    // another network.
    if (state == AD_LOAD_FAIL && isShowBanner) showBNCircle(placement);
  });
  if (ads->adsType != AdNetwork::AdmobLow) {
    bnCurrShow = ads->adsType;
    ads->showBanner(placement, layoutOf(rememberedBanner()), onState);
  } else if (adsAdmobMy) {
    bnCurrShow = AdNetwork::AdmobNative;
    adsAdmobMy->showBnNt(placement, layoutOf(rememberedBanner()), onState);
  } else {
    // Without adsAdmobMy this counts as a failed try. The return skips the watch below, because
    // the nested call starts it when a network takes the request.
    return showBNCircle(placement);
  }
  // The exchange starts the routine only if the flag was still clear, so repeated shows and
  // retries don't stack up several watchers.
  if (!std::exchange(isCallReloadBanner, true)) start(watchBanner());
}

// The same walk as showBNCircle, but without touching idxBNShowCircle: loading must not use up a
// network's turn to be shown. Failures go on to the next network whether or not a banner is wanted
// on screen.
void AdsHelper::loadBnCircle(const std::string& placement) {
  AdsBase* const ads = nextBannerNetwork("loadBnCircle");
  if (!ads) return;
  const auto onState = engine::owned(this, [this, placement](AD_State state) {
    if (state == AD_LOAD_FAIL) loadBnCircle(placement);
  });
  if (ads->adsType != AdNetwork::AdmobNative) return ads->loadBanner(placement, onState);
  adsAdmobMy ? adsAdmobMy->loadBnNt(placement, onState) : loadBnCircle(placement);
}

// With isOnlyBn false the collapsing native ad goes down as well.
void AdsHelper::hideBanner(bool isOnlyBn) {
  takeBannersDown(false, isOnlyBn);
}

// The collapsing native ad stays up, so watchBanner can renew the banner without closing it.
void AdsHelper::destroyBanner() {
  takeBannersDown(true, true);
}

void AdsHelper::takeBannersDown(bool destroys, bool isOnlyBn) {
  adLog("ads bn hideBanner 1");
  // The flags fall before the networks are called, so a failure reported from now on doesn't
  // restart the walk. The remembered placement and options stay, which lets showPlainBannerAgain
  // follow a destroy.
  isShowBanner = isWaitShowBanner = false;
  for (const auto& [id, ads] : listAds) destroys ? ads->destroyBanner() : ads->hideBanner();
  if (adsAdmob) adsAdmob->hideBanner();
  if (!adsAdmobMy) return;
  destroys ? adsAdmobMy->destroyBnNt() : adsAdmobMy->hideBnNt();
  if (!isOnlyBn) adsAdmobMy->hideNtCl();
}

// isShowBanner stays as it was, because the banner of the given network is meant to remain on
// screen.
void AdsHelper::hideOtherBanner(int typeAdsShow) {
  adLog("ads bn ads helper hide other={0}", typeAdsShow);
  for (const auto& [id, ads] : listAds) {
    if (id != typeAdsShow) ads->hideBanner();
  }
  if (adsAdmobMy && typeAdsShow != AdNetwork::AdmobNative) adsAdmobMy->hideBnNt();
}

// Turns density-independent units into pixels: 50 units are 50 pixels at 160 dpi and 100 pixels at
// 320 dpi.
float AdsHelper::getBannerSize(int bannersize) {
  return SdkUtil::ScreenDpi() * static_cast<float>(bannersize) / 160;
}

// Asks again while no banner has ever been loaded.
engine::Routine AdsHelper::watchBanner() {
  constexpr float Every = 20;                                // seconds
  constexpr std::int64_t Fresh = 60'000, Patience = 20'000;  // ms
  tbnLoadFail = tbnLoadOk = now();
  // A continue inside the loop still evaluates the condition at its end, so the routine also stops
  // while offline or with no banner wanted, once isRemoveAds(0) is true.
  do {
    co_await engine::Seconds(Every);
    if (isOffline()) continue;
    // A success older than a minute goes back to the neutral 0. As the check comes every 20
    // seconds, that can be noticed up to 20 seconds late.
    if (statusLoadBanner == 1 && now() - tbnLoadOk > Fresh) {
      statusLoadBanner = 0;
      // A failure 5 seconds after the start is 15 seconds old at the first check and too young; at
      // the second, 35 seconds old, it leads to a new request.
      tbnLoadFail = tbnLoadOk = now();
    } else if (statusLoadBanner == -1 && now() - tbnLoadFail >= Patience && !isLoadBannerok) {
      statusLoadBanner = 0;
      tbnLoadFail = now();
      // This has to be asked before destroyBanner, which clears isShowBanner itself. showBanner
      // sets it again.
      if (!isShowBanner) continue;
      adLog("ads bn destroy banner and reshow");
      destroyBanner();
      showPlainBannerAgain();
    }
  } while (!isRemoveAds(0));
}

void AdsHelper::onBannerLoadOk(int) {
  adLog("ads bn onBannerLoadOk 0");
  tbnLoadFail = tbnLoadOk = now();
  statusLoadBanner = 1;
  // From here on watchBanner no longer destroys and asks again, even if later loads fail.
  isLoadBannerok = true;
}

void AdsHelper::onBannerLoadFail(int) {
  adLog("ads bn helper onBannerLoadFail 0");
  // Only the first of several failures in a row sets the time. If each one did, frequent failures
  // would keep pushing the 20 seconds of watchBanner ahead.
  if (std::exchange(statusLoadBanner, -1) != -1) tbnLoadFail = now();
}

// ---- The native ad that collapses

void AdsHelper::loadNativeCl4NextShow(const std::string& placement) {
  if (adsAdmobMy) adsAdmobMy->loadNtCl(asCollapsible(placement));
}

void AdsHelper::hideNtCl() {
  adLog("ads bn hideNtCl 1");
  if (adsAdmobMy) adsAdmobMy->hideNtCl();
}

// The banner that stood behind it gets its turn again.
void AdsHelper::prebannerwhenCloseNtCl() {
  // Reading the flag clears it, so closing twice takes back only one step.
  if (!std::exchange(isPreBannerWhenCloseNtCl, false)) return;
  adLog("ads bn adshelper prebannerwhenCloseNtCl idx={0}", idxBNShowCircle);
  // With three networks, index 0 steps back to 2. The max keeps an empty list at 0 instead of -1.
  if (--idxBNShowCircle < 0) idxBNShowCircle = std::max(engine::countOf(listStepShowBNCircle) - 1, 0);
}

// ---- The collapsible banner

bool AdsHelper::showBannerCollapse(std::string placement, BannerOptions options) {
  placement = asCollapsible(placement);
  if (isOff(AdSwitch::Banner)) return adRefusal("ads bncl {0} showBannerCollapse is removee ads or disable", placement);
  // memPlacementBn may hold a "cl_" name from here on; asBanner turns it into "bn_" when the plain
  // banner is shown.
  memPlacementBn = memPlacementCl = placement;
  bnCollapsePos = options.location;
  bnClWidth = options.width;
  bnClDxCenter = options.dxCenter;
  bnOrien = options.orien;
  bnMaxH = options.maxH;
  // Placement and options are copied now, after the fields were written, so a callback that comes
  // later shows the plain banner where this request wanted it, even if another request has changed
  // the fields since.
  const auto showPlain = [this, placement, plain = rememberedCollapse()] { showBanner(placement, plain); };
  AdCfPlacement* const rule = getCfAdsPlacement(placement, options.dfFlagShow);
  // allowsCollapse refuses a null rule, and the use of rule further down relies on that. It also
  // counts the request, so it should run once per request.
  if (!allowsCollapse(placement, rule, options) || (isInitSuc && !adsAdmobMy)) {
    showPlain();
    return false;
  }
  // True is returned though nothing is on screen yet. The rule's timeShow and countshow stay
  // untouched, since no ad was asked for.
  isWaitShowCollapseBanner = !isInitSuc;
  if (isWaitShowCollapseBanner) {
    adLog("ads bncl {0} wait showBannerCollapse", placement);
    return true;
  }

  // Set before the call below, so that a callback arriving during that call already sees it.
  bnIsCl = true;
  const auto onState = engine::owned(this, [this, placement, showPlain](AD_State state) {
    // showBanner sets bnIsCl to false when it takes over, and that is how the code after the call
    // can tell that the ad has failed already.
    if (state == AD_LOAD_FAIL) showPlain();
    if (state != AD_LOAD_OK) return;
    adLog("ads bncl {0} {1}", placement,
          bnIsCl ? "hide bn when cl load ok and still show cl" : "hide because is showing bn");
    bnIsCl ? hideBanner(false) : hideBannerCollapse(false);
  });
  const bool isOnScreen = adsAdmobMy->showCollapseBanner(placement, layoutOf(options), onState);
  // The counts and the time belong to the request, not to a finished load, so an ad that fails
  // later has still used up one show.
  deltaloverCountCl = 0;
  rule->timeShow = now() / 1000;
  ++rule->countshow;
  if (isOnScreen) {
    hideBanner(false);
  } else if (bnIsCl) {  // it has not failed yet
    adLog("ads bncl {0} showBannerCollapse show bn when wait load cl", placement);
    showPlain();
    bnIsCl = true;
  }
  return true;
}

bool AdsHelper::allowsCollapse(const std::string& placement, AdCfPlacement* rule, const BannerOptions& options) {
  const auto refuse = [&](const std::string& why) {
    return adRefusal("ads bncl {0} showBannerCollapse location={1} {2}", placement, engine::nameOf(options.location),
                     why);
  };
  if (!rule || rule->flagShow == 0 || !(currConfig.fullFlagFor2vscl & ObjectAdsCf::Collapsible)) {
    // This refusal alone also removes a collapsible banner that is already up; the ones below
    // leave it standing.
    hideBannerCollapse(false);
    return refuse(engine::format("flagshow = 0 || fullFlagFor2vscl={0}", currConfig.fullFlagFor2vscl));
  }
  const int level = levelOr(options.lvShow);
  if (level < rule->lvStart) return refuse("lv not show");
  // countshow is kept per level, so a new level starts again from 0. On the same level the refusal
  // comes only when countshow is above maxShow: with maxShow 3, a count of 3 still passes.
  if (std::exchange(rule->lv4countShow, level) != level) {
    adLog("ads bncl {0} showBannerCollapse setlv 4 count", placement);
    rule->countshow = 0;
  } else if (rule->maxShow < rule->countshow) {
    return refuse("over num show");
  }
  // Both sides are in seconds. With delTime 30, a request 29 seconds after the last is refused and
  // one after 30 passes.
  if (now() / 1000 - rule->timeShow < rule->delTime) return refuse("deltime not show");
  if (rule->apply_interval != 1) return true;

  const auto& intervals = currConfig.clListIntervalShow;
  // startlevel belongs to the interval and endLevel doesn't, so 1 to 5 covers levels 1 to 4. A
  // level outside all intervals needs one request and so passes at once.
  const auto interval = std::ranges::find_if(
      intervals, [level](const auto& it) { return it.startlevel <= level && level < it.endLevel; });
  const int required = interval == intervals.end() ? 1 : interval->deltal4Show;
  // Refused requests count too. With 3 required, the first two are refused and the third passes;
  // showBannerCollapse puts the count back to 0 once it asks for the ad.
  return ++deltaloverCountCl >= required ||
         refuse(engine::format("interval not show {0}, {1}", deltaloverCountCl, required));
}

// Reads the rule without changing its counts, so preloading doesn't use up a show. Before
// initialisation the load is dropped rather than remembered.
void AdsHelper::loadBannerCollapse(std::string placement, int dfFlagShow, int lvShow) {
  placement = prefixed("cl_", placement);
  if (isOff(AdSwitch::Banner)) return;
  const AdCfPlacement* const rule = getCfAdsPlacement(placement, dfFlagShow);
  if (!rule || !isInitSuc || rule->flagShow <= 0) return;
  if (GameRes::LevelCommon() < rule->lvStart) return adLog("ads bncl {0} loadBannerCollapse lv not show", placement);
  // countshow says something only about the level in lv4countShow. For another level the next show
  // would reset it, so the cap isn't applied here.
  if (levelOr(lvShow) == rule->lv4countShow && rule->countshow > rule->maxShow) {
    return adLog("ads bncl {0} loadBannerCollapse over num show", placement);
  }
  if (adsAdmobMy && (rule->typeAd == 0 || typeBn == 2)) adsAdmobMy->loadCollapseBanner(placement);
}

void AdsHelper::hideBannerCollapse(bool isDestroy) {
  adLog("ads bncl hideBannerCollapse");
  if (adsAdmobMy) isDestroy ? adsAdmobMy->destroyCollapseBanner() : adsAdmobMy->hideCollapseBanner();
}

// ---- Rectangles

void AdsHelper::showBannerRect(std::string placement, const AdLayout& layout, int dfFlagShow) {
  placement = prefixed("rect_", placement);
  adLog("ads rect {0} helper showBannerRect location={1} pl={0}", placement,
        engine::nameOf(static_cast<AD_BANNER_POS>(layout.pos)));
  if (isOff(AdSwitch::Banner)) return adLog("ads rect {0} helper is removee ads or disable", placement);
  const AdCfPlacement* const rule = getCfAdsPlacement(placement, dfFlagShow);
  // Unlike the plain banner, a rectangle needs a rule: a placement without one isn't shown.
  if (!rule || rule->flagShow == 0) return adLog("ads rect {0} helper not cf show", placement);
  memPlacementRect = placement;
  if (adsAdmobMy) adsAdmobMy->showRectBanner(placement, layout);
}

void AdsHelper::hideBannerRect() {
  adLog("ads rect helper hideBannerRect");
  if (adsAdmobMy) adsAdmobMy->hideRectBanner();
}

bool AdsHelper::allowsRectNt(const std::string& placement, std::string_view request) {
  if (isOff(AdSwitch::RectNative)) return adRefusal("ads rect nt {0} helper is removee ads or disable", placement);
  if (getCfAdsPlacement(placement, 1)->flagShow == 0) return adRefusal("ads rect nt {0} helper not cf show", placement);
  adLog("ads rect nt {0} helper {1}", placement, request);
  // Yes also means that adsAdmobMy exists, and loadRectNt and showRectNt use it without a check of
  // their own.
  return static_cast<bool>(adsAdmobMy);
}

void AdsHelper::loadRectNt(std::string placement) {
  placement = prefixed("rectnt_", placement);
  if (allowsRectNt(placement, "loadRectNt")) adsAdmobMy->loadRectNt(placement);
}

void AdsHelper::showRectNt(std::string placement, const AdLayout& layout) {
  placement = prefixed("rectnt_", placement);
  if (allowsRectNt(placement, "showRectNt")) adsAdmobMy->showRectNt(placement, layout);
}

void AdsHelper::hideRectNt() {
  if (adsAdmobMy) adsAdmobMy->hideRectNt();
}

// ---- Inside the game's own views

void AdsHelper::showNative(std::string placement, AdsNativeObject* obAds, bool isRefresh, bool stillShowWhenRmAd,
                           const AdCallBack& cb, int dfShow) {
  placement = prefixed("nt_", placement);
  // stillShowWhenRmAd lets a view keep its ad for players who have ads removed.
  if (adsAdmobMy && (stillShowWhenRmAd || !isRemoveAds(0))) {
    const AdCfPlacement* const rule = getCfAdsPlacement(placement, dfShow);
    const bool isAllowed = !rule || rule->flagShow != 0;
    adLog("ads native {0} helper showNative{1}", placement, isAllowed ? "" : " cf not show");
    if (isAllowed) {
      // The order of networks is built on first use, before adsAdmobMy gets the request.
      if (listStepShowNative.empty()) initListNative();
      adsAdmobMy->showNative(placement, obAds, isRefresh, cb);
      return;
    }
  }
  // Each way of not asking for an ad ends here, so the game's view doesn't keep an empty frame.
  if (obAds) obAds->object().hide();
}

// No placement rule is asked here, so an ad can be loaded for a placement whose rule makes
// showNative refuse it.
void AdsHelper::loadNative(std::string placement, bool stillShowWhenRmAd) {
  placement = prefixed("nt_", placement);
  if (!adsAdmobMy || (isRemoveAds(0) && !stillShowWhenRmAd)) return;
  adLog("ads native {0} helper loadNative ", placement);
  if (listStepShowNative.empty()) initListNative();
  adsAdmobMy->loadNative(placement);
}

// "shop" is loaded as "nt_shop_more", a name apart from the "nt_shop" that is shown now.
void AdsHelper::loadNative4NextShow(const std::string& placement, bool stillShowWhenRmAd) {
  loadNative(placement + "_more", stillShowWhenRmAd);
}

void AdsHelper::freeNative(AdsNativeObject* ad) {
  adLog("ads native helper freeNative");
  if (adsAdmobMy) adsAdmobMy->freeNative(ad);
}
