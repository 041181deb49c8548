/*
 * Walks a placement's list of ad ids until one loads, shows that ad, and turns the plugin's
 * reports into the states its caller waits for. Reports come in through the handlers that
 * onStarted registers, and hear sorts them into loading, showing, clicks and revenue. Loading and
 * showing share one attempt counter per placement: each new step raises it, which retires the
 * timeouts and retries left from earlier steps. Callers hear of a show's progress through the
 * queue of AdsProcessCB, not from within the report.
 */
#include "sdk/ads/AdsOverPlugin.h"

#include "engine/At.h"
#include "engine/Guard.h"
#include "engine/Owned.h"
#include "engine/Text.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/AdsProcessCB.h"
#include "sdk/app/SDKManager.h"

DESCRIBE(AdsOverPlugin, AdsBase)

using enum AD_State;

namespace {

// RetryAfter separates a failure from the next try, and also delays the final answer once the
// tries are used up.
constexpr float RetryAfter = 1, LongestLoad = 60, LongestStart = 20;  // seconds

// The pointers serve only as identities. An entry comes with the first Showed report and goes in
// endShow, or in beginShow if one was left over.
engine::PerRun<std::set<const AdPlacementFull*>> onScreen;  // as the plugins of all networks have reported it

// Tells the manager through the queue, as it must have counted a show before it hears of it.
void tellLater(const AdCallBack& cb, AD_State state) {
  if (cb) AdsProcessCB::Enqueue([cb, state] { cb(state); });
}

std::string currentId(AdPlacementBase& adpl) {
  const AdECPMItem* const item = adpl.adECPM.current();
  return item ? item->adsId : "";
}

// Whether a report is of an ad that was asked for earlier. Some plugins don't say of which id they speak, and are
// believed.
bool isOfEarlierTry(const AdPlacementBase& adpl, const AdReport& report) {
  // A report without an id counts as current. With one, it must equal the id that tryLoad last
  // asked for.
  return !report.adsId.empty() && report.adsId != adpl.askedId;
}

}

void AdsOverPlugin::onStarted() {
  for (const AdKind kind : engine::allOf<AdKind>()) {
    for (const AdRoute& route : routesOf(kind)) {
      if (!offers(kind) || route.handler.empty()) continue;
      // The handler keeps a reference to the route, so the list from routesOf must outlive the
      // subscription.
      const auto handler = [this, kind, &route](const AdReport& report) {
        engine::guarded(this, route.handler, [&] { hear(kind, route.happening, report); });
      };
      events().add(route.event, this, engine::owned(this, handler));
    }
  }
}

void AdsOverPlugin::onDestroyed() {
  events().removeAll(this);
}

void AdsOverPlugin::hear(AdKind kind, AdHappening happening, const AdReport& report) {
  AdPlacementBase* const adpl = report.placement.empty() ? getPl(kind, "") : find(kind, report.placement);
  if (!adpl) return adLog("ads {0} {1} for the unknown {2}", getname(), engine::nameOf(happening), report.placement);
  switch (happening) {
    case AdHappening::Loaded:
      return onLoaded(kind, *adpl, report);
    case AdHappening::LoadFail:
      // A failure counts only while a load is pending, so a second report of it, or one after the
      // timeout, can't move the waterfall on twice.
      if (adpl->isLoading && !isOfEarlierTry(*adpl, report)) onLoadFailed(kind, *adpl, adpl->askedId);
      return;
    case AdHappening::FinishShow:
      return advhelper->onCloseFullGift(kind != AdKind::Gift);
    case AdHappening::Paid:
      return onPaid(kind, *adpl, report);
    case AdHappening::Click:
      if (const auto sdk = SDKManager::Instance()) sdk->onClickAd();
      AdsHelper::onAdClick({adpl->showPl, formatOf(kind), report.adsId, mediation, report.adnet});
      break;
    default:
      if (coversScreen(kind)) hearOfShow(kind, happening, static_cast<AdPlacementFull&>(*adpl), report);
  }
  // Only clicks and the happenings of the default case get here. Loaded reaches onReport through
  // onLoaded, and the other cases return without it.
  onReport(kind, happening, *adpl, report);
}

void AdsOverPlugin::onPaid(AdKind kind, AdPlacementBase& adpl, const AdReport& report) {
  AdsHelper::onAdImpresstion({adpl.showPl, formatOf(kind), report.adsId, mediation, report.adnet},
                             static_cast<float>(report.valueMicros) / 1e9f, report.valueMicros);
}

// ---- Loading

void AdsOverPlugin::load(AdKind kind, const std::string& placement, AdCallBack cb) {
  if (!offers(kind)) return AdsBase::load(kind, placement, std::move(cb));
  AdPlacementBase* const adpl = getPl(kind, placement);
  if (!adpl) {
    adLog("ads {0} load{1} has no placement for {2}", getname(), engine::nameOf(kind), placement);
    return tell(cb, AD_LOAD_FAIL);
  }
  const bool isBusy = adpl->isloaded || adpl->isLoading;
  if (coversScreen(kind) && (isBusy || static_cast<AdPlacementFull*>(adpl)->getShowing())) {
    return adLog("ads {0} load{1} {2} is loaded, loading or showing", getname(), engine::nameOf(kind), placement);
  }
  // For kinds that don't cover the screen, a load during a running one only replaces the callback,
  // and the newer caller gets the answer.
  adpl->cbLoad = std::move(cb);
  if (isBusy) return;
  if (kind == AdKind::Full || kind == AdKind::Gift) renewed.erase(kind);
  adpl->setSetPlacementLoad(placement);
  startWaterfall(kind, *adpl);
}

void AdsOverPlugin::startWaterfall(AdKind kind, AdPlacementBase& adpl) {
  adpl.countLoad = 0;
  adpl.adECPM.idxCurrEcpm = 0;
  tryLoad(kind, adpl);
}

// Remembers the attempt number at the time of the call. A timeout made at attempt 5 does nothing
// if the ad has loaded meanwhile, as onLoaded has raised the number to 6. So raise the number
// before making a step, not after.
std::function<void()> AdsOverPlugin::forThisTry(AdPlacementBase& adpl, std::function<void()> step) {
  return engine::owned(this, [&adpl, attempt = adpl.attempt, step = std::move(step)] {
    if (adpl.attempt == attempt) step();
  });
}

void AdsOverPlugin::tryLoad(AdKind kind, AdPlacementBase& adpl) {
  AdECPMs& waterfall = adpl.adECPM;
  ++adpl.attempt;
  if (!waterfall.current()) waterfall.idxCurrEcpm = 0;
  adpl.isAdHigh = waterfall.idxHighPriority >= waterfall.idxCurrEcpm;
  adpl.isloaded = false;
  // Gives up on an empty list or when countLoad reaches toTryLoad. Only failures of the last id
  // count, and that id is then asked for again: with three ids and toTryLoad 2, the requests go to
  // 0, 1, 2, 2, and then the caller hears AD_LOAD_FAIL.
  adpl.isLoading = waterfall.current() && adpl.countLoad < toTryLoad;
  if (!adpl.isLoading) {
    onWaterfallFailed(kind, adpl);
    return adpl.answerLoad(AD_LOAD_FAIL);
  }

  const std::string id = adpl.askedId = currentId(adpl);
  AdsHelper::onAdLoad({adpl.loadPl, formatOf(kind), id, mediation});
  const auto ask = [this, kind, &adpl, id] {
    const auto fail = [this, kind, &adpl, id] { onLoadFailed(kind, adpl, id); };
    // A refused id takes the same way as a failed one, so the next id still waits for RetryAfter
    // instead of being tried from within this call.
    if (!requestLoad(kind, adpl, id)) return fail();
    engine::Delay::call(*this, LongestLoad, forThisTry(adpl, fail), engine::Clock::Real);
  };
  const float delay = coversScreen(kind) && waterfall.idxCurrEcpm > 0 ? delayOfLaterIds() : 0;
  delay > 0 ? AdsProcessCB::Enqueue(forThisTry(adpl, ask), delay) : ask();
}

void AdsOverPlugin::onLoaded(AdKind kind, AdPlacementBase& adpl, const AdReport& report) {
  // Drops a repeated report for an ad already held. A late one after a timeout is still accepted,
  // and raising the attempt below then cancels the pending retry.
  if (adpl.isloaded && !adpl.isLoading) return;
  const std::string id = report.adsId.empty() ? adpl.askedId : report.adsId;
  AdsHelper::onAdLoadResult({adpl.loadPl, formatOf(kind), id, mediation, report.adnet}, true);
  ++adpl.attempt;
  adpl.countLoad = 0;
  adpl.isLoading = false;
  adpl.isloaded = true;
  adpl.setStateAd4Id(id, false, true, report.adnet);
  renewed.erase(kind);
  if (engine::contains(engine::lowerCase(report.adnet), "test")) advhelper->isQcThu = true;
  onReport(kind, AdHappening::Loaded, adpl, report);
  adpl.answerLoad(AD_LOAD_OK);
}

void AdsOverPlugin::onLoadFailed(AdKind kind, AdPlacementBase& adpl, const std::string& adsId) {
  AdsHelper::onAdLoadResult({adpl.loadPl, formatOf(kind), adsId, mediation}, false);
  ++adpl.attempt;
  adpl.isLoading = adpl.isloaded = false;
  AdECPMs& waterfall = adpl.adECPM;
  if (waterfall.idxCurrEcpm + 1 < engine::countOf(waterfall.list)) {
    // erase returns how many it removed, so a renewed kind goes back to index 0, once, and others
    // move on by one.
    waterfall.idxCurrEcpm = renewed.erase(kind) ? 0 : waterfall.idxCurrEcpm + 1;
  } else {
    ++adpl.countLoad;
  }
  AdsProcessCB::Enqueue(forThisTry(adpl, [this, kind, &adpl] { tryLoad(kind, adpl); }), RetryAfter);
}

// 0 means nothing is loaded, 1 an ordinary ad, 2 a high-priority one, for Full and Gift only. With
// idxHighPriority 1, an ad from index 0 or 1 gives 2, and one from index 2 gives 1.
int AdsOverPlugin::getLoaded(AdKind kind, const std::string& placement) {
  const AdPlacementBase* const adpl = getPl(kind, placement, true);
  if (!adpl || !adpl->isloaded) return 0;
  const bool isHigh = adpl->isAdHigh && adpl->adECPM.idxCurrEcpm <= adpl->adECPM.idxHighPriority;
  return isHigh && (kind == AdKind::Full || kind == AdKind::Gift) ? 2 : 1;
}

void AdsOverPlugin::clearCurr(AdKind kind, const std::string& placement) {
  // A high-priority ad, for which getLoaded gives 2, is kept.
  if (getLoaded(kind, placement) != 1) return;
  AdPlacementBase& adpl = *getPl(kind, placement, true);
  requestClear(kind, adpl);
  adpl.isloaded = adpl.isAdHigh = false;
}

// ---- Showing what covers the screen

bool AdsOverPlugin::show(AdKind kind, const std::string& placement, const AdShow& how, AdCallBack cb) {
  // The cast gives null for a placement that doesn't cover the screen, so such a kind is refused
  // like a missing one.
  auto* const adpl = dynamic_cast<AdPlacementFull*>(getPl(kind, placement, true));
  if (!adpl || !adpl->isloaded || adpl->getShowing()) return false;
  adpl->countLoad = 0;
  adpl->cbShow = std::move(cb);
  adpl->setSetPlacementShow(placement);
  adpl->isShow2 = how.isShow2;
  adpl->isRewardCom = false;
  if (how.timeDelay <= 0) return beginShow(kind, *adpl, how);

  // Marks the placement during the delay, so that neither load nor a second show takes it.
  adpl->setShowing(true);
  const auto begin = [this, kind, adpl, how] {
    // The caller has already been told true, so a failure to begin must reach it through the
    // callback.
    if (!beginShow(kind, *adpl, how)) endShow(kind, *adpl, false, {.err = "not started"});
  };
  AdsProcessCB::Enqueue(engine::owned(this, begin), how.timeDelay);
  return true;
}

bool AdsOverPlugin::beginShow(AdKind kind, AdPlacementFull& adpl, const AdShow& how) {
  AdsHelper::onAdShowStart({adpl.showPl, formatOf(kind), currentId(adpl), mediation});
  const bool hasBegun = requestShow(kind, adpl, how);
  adpl.setShowing(hasBegun);
  adpl.awaitsEnd = hasBegun;
  // Must come before watchStart, whose check would otherwise be retired at once.
  ++adpl.attempt;
  onScreen->erase(&adpl);
  if (hasBegun) watchStart(kind, adpl);
  adpl.isloaded = hasBegun;  // an ad that the plugin won't show would keep the placement from loading another
  return hasBegun;
}

// An ad that never appears counts as failed, or its caller would wait for good, perhaps with a reward that the first ad
// has earned. A second ad appears only when the first has gone.
void AdsOverPlugin::watchStart(AdKind kind, AdPlacementFull& adpl) {
  // Whether another ad is up is noted when the watch starts. If one was, the check after 20
  // seconds only starts a new watch, and this ad fails at 40 seconds if it is still absent and no
  // other ad is up.
  const auto check = [this, kind, &adpl, waitedBehindAnother = !onScreen->empty()] {
    if (onScreen->contains(&adpl)) return;
    waitedBehindAnother || !onScreen->empty() ? watchStart(kind, adpl) : endShow(kind, adpl, false, {.err = "silent"});
  };
  engine::Delay::call(*this, LongestStart, forThisTry(adpl, check), engine::Clock::Real);
}

void AdsOverPlugin::hearOfShow(AdKind kind, AdHappening happening, AdPlacementFull& adpl, const AdReport& report) {
  // Once endShow has run, further reports of the same show are dropped, so the caller gets one
  // ending. A reward therefore counts only if it comes before Dismissed.
  if (!adpl.awaitsEnd) return;
  if (happening == AdHappening::Showed && onScreen->insert(&adpl).second) tellLater(adpl.cbShow, AD_SHOW);
  if (happening == AdHappening::Reward) adpl.isRewardCom = true;
  if (happening == AdHappening::Dismissed) endShow(kind, adpl, true, report);
  if (happening == AdHappening::FailedToShow) endShow(kind, adpl, false, report);
}

void AdsOverPlugin::endShow(AdKind kind, AdPlacementFull& adpl, bool wasShown, const AdReport& report) {
  adpl.awaitsEnd = adpl.isLoading = adpl.isloaded = false;
  adpl.setShowing(false);
  ++adpl.attempt;
  onScreen->erase(&adpl);
  adpl.countLoad = 0;
  // Taken out of the placement first, so that a later show's callback can't be mixed up with this
  // one.
  const AdCallBack cb = std::exchange(adpl.cbShow, {});
  // The reward's outcome is queued before the close: a rewarded ad dismissed early gives
  // AD_REWARD_FAIL, then AD_CLOSE. One that failed to show gives AD_SHOW_FAIL alone.
  if (wasShown && isRewarded(kind)) tellLater(cb, adpl.isRewardCom ? AD_REWARD_OK : AD_REWARD_FAIL);
  tellLater(cb, wasShown ? AD_CLOSE : AD_SHOW_FAIL);
  AdsHelper::onAdShowEnd({adpl.showPl, formatOf(kind), report.adsId, mediation, report.adnet}, wasShown, report.err);
  kind == AdKind::Gift ? onGiftClose(adpl.showPl) : onFullClose(adpl.showPl);
}
