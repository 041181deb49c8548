// Whether an interstitial may show now.
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/analytics/AnalyticCommonParam.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/analytics/LogEventApi.h"
#include "sdk/app/PrefsBase.h"

namespace {

// A rule of the day says "none at all" with these.
constexpr int NeverInterval = 100'000'000, NeverCount = 1'000'000;

// A value of 1000 ms or less, like a missing rule of the day, leaves the usual interval in force.
bool hasOwnInterval(const DayActiveCondition* today) {
  return today && today->deltaTime > 1000;
}

}

// Asks the gates, then the timing, and then walks the networks; true means that a network began to
// show. The gates count the request even if it fails later, so calling this is not a harmless way
// to ask whether an ad is ready; checkFullWillShow is there for that.
bool AdsHelper::showFull(std::string placement, int level, FullOptions options, AdCallBack cb) {
  placement = adtext::prefixed("full_", placement);
  const bool isSplash = placement == PLFullSplash || placement == PLFullResume;
  if (!passesFullGates(placement, level, isSplash, options)) return false;
  const StepLevelShowfull* const slvf = currConfig.GetStepLevelShowfull(level);
  // The order depends on the level and may be shorter than the last one used, so the shared index
  // is brought into its range before the walk.
  fullOrder(slvf).wrap(idxFullShowCircle);

  const Verdict verdict = checkShowFull(placement, isSplash, level, options.isCheckDeltaTime);
  if (verdict == Verdict::ShowImage) {
    adLog("ads full {0} helper showFull show img replace", placement);
    options.isAllowShow2 = false;
    // A list already chosen by the caller or by the placement's rule is kept.
    if (options.typeShowImg <= 0) options.typeShowImg = ImageAds;
  } else if (verdict != Verdict::Show) {
    // Only TooSoon loads an ad, since waiting will cure it. Capped and NotYet end without a load.
    if (verdict == Verdict::TooSoon) loadFull4ThisTurn(placement, isSplash, level, 0, options.ischecknumover);
    return adRefusal("ads full {0} helper showFull checkShowFull={1}", placement, static_cast<int>(verdict));
  } else if (checkShowLogicFullRw()) {
    adLog("ads full {0} helper showFull show rw logic", placement);
    // This replaces a list chosen by the placement's rule.
    options.typeShowImg = RewardedFirst + std::min(currConfig.fullRwType, RewardedFirst);
  }

  FIRhelper::logEvent("show_ads_full_call");
  if (isSplash) FIRhelper::logEvent("show_ads_full_resume_call");
  adLog("ads full {0} helper showFull call isHideBtClose={1}", placement, options.isHideBtClose);
  // Stored before the walk, because the ad may report back while it is being started. If no
  // network begins, the callback is cleared again below.
  _cbFullShow = cb;
  levelCurr4Full = level;
  nameShowFullGift = fullWillShow(placement, slvf);
  // The Caller is shared: onFullBegun hands the same object to the second ad, so both ads work on
  // one state.
  const FullRequest request{placement, std::make_shared<Caller>(cb), options, verdict == Verdict::ShowImage,
                            !full2WillShow(placement, level).empty()};
  if (showFullCircle(request, slvf)) {
    onFullBegun(request);
    return true;
  }
  if (isOffline()) FIRhelper::logEvent("show_ads_full_fail_not_con");
  _cbFullShow = {};
  // A splash request that failed loads for the default placement; the others load for their own.
  loadFull4ThisTurn(placement == PLFullSplash ? PLFullDefault : placement, isSplash, level, 0, options.ischecknumover);
  return false;
}

// A placement's own rule may choose a fixed list of networks.
bool AdsHelper::passesFullGates(const std::string& placement, int level, bool isSplash, FullOptions& options) {
  if (isOff(AdSwitch::Full) || isRemoveAdsInterval()) {
    return adRefusal("ads full {0} helper showFull is removed ads", placement);
  }
  if (options.typeShowOnPlaying >= 1 && currConfig.fullShowPlaying != 1) {
    return adRefusal("ads full {0} helper showFull return when not allow show on playing", placement);
  }
  if (isAnotherAdShowing("full", placement, "showFull")) return false;
  // passesNumover counts the request, so it stands behind the gates above: what they refuse
  // doesn't bring the next ad closer.
  if (!isSplash && options.ischecknumover && !passesNumover(placement, level)) return false;
  if (!passesLosses(placement, level, options.countLose)) return false;
  const AdCfPlacement* const rule = getCfAdsPlacement(placement, -1);
  if (!rule) return true;
  if (rule->flagShow < 1) return adRefusal("ads full {0} helper showFull is disable ads with placement", placement);
  // flagShow 1 gives list 0 and flagShow 2 gives list 1, replacing what the caller asked for.
  // Without a rule the caller's choice stays.
  options.typeShowImg = rule->flagShow - 1;
  return true;
}

// An ad whose end was never reported blocks the others for half a minute only.
bool AdsHelper::isAnotherAdShowing(std::string_view kind, const std::string& placement, std::string_view request) {
  constexpr std::int64_t LongestAd = 30'000;  // ms
  if (count4AdShowing < 1) return false;
  if (now() - tShowAdsCheckContinue < LongestAd) {
    adLog("ads {0} {1} helper {2} is ads showing", kind, placement, request);
    return true;
  }
  adLog("ads {0} {1} helper {2} isAdsShowing and overtime -> reset isAdsShowing=false", kind, placement, request);
  // Without this reset a lost end report would keep all later requests out.
  setIsAdsShowing(false);
  return false;
}

// Counts first and then compares, so refused requests add up: with 3 required, two are refused and
// the third passes. The count returns to 0 in onFullBegun, not here, so after a failed show the
// next request passes too.
bool AdsHelper::passesNumover(const std::string& placement, int level) {
  ++deltaloverCountFull;
  int required = numoverAt(level);
  if (const DayActiveCondition* const today = currConfig.getDayImpact(); today && today->deltaCall >= 1) {
    adLog("ads full {0} helper showfull apply day active cf dtcall={1}", placement, today->deltaCall);
    // Refused outright, because a count compared with such a number could in theory reach it.
    if (today->deltaCall >= NeverCount) return false;
    required = today->deltaCall;
  }
  return deltaloverCountFull >= required ||
         adRefusal("ads full {0} helper showfull count4ShowFull = {1}; numOverShowFull = {2}", placement,
                   deltaloverCountFull, required);
}

// Only every so many losses open this gate. It then stays open for that level until an interstitial was shown.
bool AdsHelper::passesLosses(const std::string& placement, int level, int countLose) {
  const int every = currConfig.fullDeltaLose;
  const bool counts = countLose >= 1 && every >= 2;
  // A new level, or a request to which the loss rule doesn't apply, closes the gate again.
  if (std::exchange(fullMemLv4CountLose, level) != level || !counts) fullStoreCountLose = 0;
  if (!counts) return true;
  // With every 3, losses 1 and 2 are refused (1 and 2 are below 3 - 0) and loss 3 passes and
  // stores 3. Loss 4 then compares 1 with 3 - 3 = 0 and passes as well.
  if (countLose % every != 0 && countLose % every < every - fullStoreCountLose) {
    return adRefusal("ads full {0} helper showfull don't match condition lose cf={1} lose={2}", placement, every,
                     countLose);
  }
  fullStoreCountLose = every;
  return true;
}

int AdsHelper::fullInterval() const {
  const DayActiveCondition* const today = currConfig.getDayImpact();
  return hasOwnInterval(today) ? today->deltaTime : fullDeltalTimeCurr;
}

// Changes no counters, so showFull and checkFullWillShow can both ask it. The day's cap comes
// before the interval, so skipping the interval with isCheckDeltaTime false doesn't lift the cap.
AdsHelper::Verdict AdsHelper::checkShowFull(const std::string& placement, bool isSplash, int level,
                                            bool isCheckDeltaTime) const {
  constexpr std::int64_t SplashInterval = 5000;  // ms
  const std::int64_t elapsed = now() - tFullShow;
  // A splash request is held only to these five seconds since the last ad, not to the day's cap or
  // the usual interval.
  if (isSplash) return elapsed > SplashInterval ? Verdict::Show : Verdict::NotYet;
  if (!hasFullBegun(placement, "checkShowFull", level, 0)) return Verdict::NotYet;
  if (countFullShowOfDay < 1) {
    adLog("ads full {0} helper checkShowFull over num show of day, to={1}", placement, currConfig.fullTotalOfday);
    return Verdict::Capped;
  }
  if (!isCheckDeltaTime) return Verdict::Show;
  const int interval = fullInterval();
  if (hasOwnInterval(currConfig.getDayImpact())) {
    adLog("ads full {0} helper checkShowFull apply day active cf dtshow={1}", placement, interval);
    // Capped instead of TooSoon, so that neither an image nor a new load follows on a day without
    // ads.
    if (interval >= NeverInterval) return Verdict::Capped;
  }
  if (elapsed >= interval) return Verdict::Show;
  adLog("ads full {0} helper checkShowFull + d:{1} dt:{2}", placement, interval, elapsed);
  // The image fills in while the interval still runs, but has a pause of its own. With an interval
  // of 60000 and 40000 elapsed, it shows if the last image is at least fullImgDeltatime old.
  return now() - tFullImgShow >= currConfig.fullImgDeltatime ? Verdict::ShowImage : Verdict::TooSoon;
}

void AdsHelper::onFullBegun(const FullRequest& request) {
  isFullCallMissCB = false;
  // Both gates start over, but only now that an ad has really begun.
  deltaloverCountFull = fullStoreCountLose = 0;
  LogEventApi::Instance().LogAds(AdsTypeLog::Interstitial, request.placement);
  statuschekAdsFullOpenErr = AdIsOpen;
  ++request.caller->statusAds2;
  Full2Request second{request.placement, request.caller, levelCurr4Full, true, false, request.options};
  if (skipsForTestAds()) {
    adLog("ads full {0} helper showFull no second ad on a device with test ads", request.placement);
    // second holds a copy of the options, so the first ad's request is unaffected.
    second.options.isAllowShow2 = false;
  }
  addSecondAd(second);
  const int shown = PrefsBase::getInt("count_full_4_point", 0) + 1;
  PrefsBase::setInt("count_full_4_point", shown);
  AnalyticCommonParam::countShowAdsFull(shown);
  checkLogVipAds();
  CBShowFullGift(1);
}

// A device that gets test ads has an order of its own and no second ad, unless the build says otherwise.
bool AdsHelper::skipsForTestAds() const {
  // Without a FIRhelper instance the exception for 'a' can't apply, and isQcThu and
  // isApplyLogicSkip decide alone.
  const auto firebase = FIRhelper::Instance();
  return isQcThu && !(firebase && firebase->isAdSkip == 'a') && (isApplyLogicSkip == 1 || isApplyLogicSkip == 3);
}

// Asks ahead without counting the request. It leaves out the losses, the day's deltaCall and the
// placement's rule, so showFull may still refuse after a yes.
bool AdsHelper::checkFullWillShow(std::string placement, bool isSplash, int level, bool isShowOnPlaying,
                                  bool ischecknumover) {
  placement = adtext::prefixed("full_", placement);
  if (isOff(AdSwitch::Full)) return adRefusal("ads full {0} helper checkFullWillShow is removed ads", placement);
  if (isShowOnPlaying && currConfig.fullShowPlaying != 1) return false;
  if (isAnotherAdShowing("full", placement, "checkFullWillShow")) return false;
  if (ischecknumover && !isSplash) {
    if (const IntervalLevelShowfull* const interval = intervalAt(level)) {
      adLog("ads full {0} helper checkFullWillShow cf interval start= {1}; end = {2}, num={3}", placement,
            interval->startlevel, interval->endLevel, interval->deltal4Show);
    }
    // The + 1 stands for the step passesNumover will take: with 3 required and 2 counted, 3 is not
    // below 3 and the check goes on.
    if (deltaloverCountFull + 1 < numoverAt(level)) {
      return adRefusal("ads full {0} helper checkFullWillShow count4ShowFull={1}; numOverShowFull={2}", placement,
                       deltaloverCountFull, numoverAt(level));
    }
  }
  const Verdict verdict = checkShowFull(placement, isSplash, level, true);
  // An image in place of the ad counts as showable too, but isFull4Show has the last word in both
  // cases.
  if (verdict == Verdict::Show || verdict == Verdict::ShowImage) return isFull4Show(placement, true);
  return adRefusal("ads full {0} helper checkFullWillShow checkShowFull={1}", placement, static_cast<int>(verdict));
}
