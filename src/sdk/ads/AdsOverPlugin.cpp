#include "sdk/ads/AdsOverPlugin.h"

#include "engine/At.h"
#include "engine/Owned.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/AdsProcessCB.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/app/SDKManager.h"

DESCRIBE(AdsOverPlugin, AdsBase)

using enum AD_State;

namespace {

constexpr float RetryAfter = 1, LongestLoad = 60;  // seconds

// Through the queue: the manager must have counted a show before it hears of it.
void tellLater(const AdCallBack& cb, AD_State state) {
  if (cb) AdsProcessCB::Enqueue([cb, state] { cb(state); });
}

std::string currentId(AdPlacementBase& adpl) {
  const AdECPMItem* const item = adpl.adECPM.current();
  return item ? item->adsId : "";
}

}

void AdsOverPlugin::onStarted() {
  for (const AdKindNames& names : allAdKinds()) {
    for (const AdHappening happening : engine::allOf<AdHappening>()) {
      const std::string event = eventName(names.kind, happening);
      if (event.empty() || !listensTo(names.kind, happening)) continue;
      const auto handler = [this, kind = names.kind, happening](const AdReport& report) {
        hear(kind, happening, report);
      };
      events().add(event, this, engine::owned(this, handler));
    }
  }
}

void AdsOverPlugin::onDestroyed() {
  events().removeAll(this);
}

void AdsOverPlugin::hear(AdKind kind, AdHappening happening, const AdReport& report) {
  AdPlacementBase* const adpl = report.placement.empty() ? getPl(kind, "") : find(kind, report.placement);
  if (!adpl) return adLog("ads {0} {1} for the unknown {2}", getname(), eventName(kind, happening), report.placement);
  switch (happening) {
    case AdHappening::Loaded:
      return onLoaded(kind, *adpl, report);
    case AdHappening::LoadFail:
      if (adpl->isLoading) onLoadFailed(kind, *adpl, currentId(*adpl));
      return;
    case AdHappening::Paid:
      return onPaid(kind, *adpl, report);
    case AdHappening::Click:
      if (const auto sdk = SDKManager::Instance()) sdk->onClickAd();
      AdsHelper::onAdClick({adpl->showPl, namesOf(kind).format, report.adsId, adNetwork, report.adnet});
      break;
    default:
      if (coversScreen(kind)) hearOfShow(kind, happening, static_cast<AdPlacementFull&>(*adpl), report);
  }
  onReport(kind, happening, *adpl, report);
}

void AdsOverPlugin::onPaid(AdKind kind, AdPlacementBase& adpl, const AdReport& report) {
  AdsHelper::onAdImpresstion({adpl.showPl, namesOf(kind).format, report.adsId, adNetwork, report.adnet},
                             static_cast<float>(report.valueMicros) / 1e9f, report.valueMicros);
}

// ---- Loading

void AdsOverPlugin::load(AdKind kind, const std::string& placement, AdCallBack cb) {
  AdPlacementBase* const adpl = getPl(kind, placement);
  if (!adpl) {
    adLog("ads {0} load{1} has no placement for {2}", getname(), engine::nameOf(kind), placement);
    return tell(cb, AD_LOAD_FAIL);
  }
  const bool isBusy = adpl->isloaded || adpl->isLoading;
  if (coversScreen(kind) && (isBusy || static_cast<AdPlacementFull*>(adpl)->getShowing())) {
    return adLog("ads {0} load{1} {2} is loaded, loading or showing", getname(), engine::nameOf(kind), placement);
  }
  adpl->cbLoad = std::move(cb);
  if (isBusy) return;
  if (kind == AdKind::Full || kind == AdKind::Gift) renewed.erase(kind);
  adpl->loadPl = placement;
  startWaterfall(kind, *adpl);
}

void AdsOverPlugin::startWaterfall(AdKind kind, AdPlacementBase& adpl) {
  adpl.countLoad = 0;
  adpl.adECPM.idxCurrEcpm = 0;
  tryLoad(kind, adpl);
}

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
  adpl.isLoading = waterfall.current() && adpl.countLoad < toTryLoad;
  if (!adpl.isLoading) {
    onWaterfallFailed(kind, adpl);
    return adpl.answerLoad(AD_LOAD_FAIL);
  }

  const std::string id = currentId(adpl);
  AdsHelper::onAdLoad({adpl.loadPl, namesOf(kind).format, id, adNetwork});
  const auto ask = [this, kind, &adpl, id] {
    const auto fail = [this, kind, &adpl, id] { onLoadFailed(kind, adpl, id); };
    if (!requestLoad(kind, adpl, id)) return fail();
    engine::Delay::call(*this, LongestLoad, forThisTry(adpl, fail), engine::Clock::Real);
  };
  const float delay = coversScreen(kind) && waterfall.idxCurrEcpm > 0 ? delayOfLaterIds() : 0;
  delay > 0 ? AdsProcessCB::Enqueue(forThisTry(adpl, ask), delay) : ask();
}

void AdsOverPlugin::onLoaded(AdKind kind, AdPlacementBase& adpl, const AdReport& report) {
  if (adpl.isloaded && !adpl.isLoading) return;
  const std::string id = report.adsId.empty() ? currentId(adpl) : report.adsId;
  AdsHelper::onAdLoadResult({adpl.loadPl, namesOf(kind).format, id, adNetwork, report.adnet}, true);
  ++adpl.attempt;
  adpl.countLoad = 0;
  adpl.isLoading = false;
  adpl.isloaded = true;
  adpl.setStateAd4Id(id, false, true, report.adnet);
  renewed.erase(kind);
  if (adtext::holds(engine::lowerCase(report.adnet), "test")) advhelper->isQcThu = true;
  onReport(kind, AdHappening::Loaded, adpl, report);
  adpl.answerLoad(AD_LOAD_OK);
}

void AdsOverPlugin::onLoadFailed(AdKind kind, AdPlacementBase& adpl, const std::string& adsId) {
  AdsHelper::onAdLoadResult({adpl.loadPl, namesOf(kind).format, adsId, adNetwork}, false);
  ++adpl.attempt;
  adpl.isLoading = adpl.isloaded = false;
  AdECPMs& waterfall = adpl.adECPM;
  if (waterfall.idxCurrEcpm + 1 < engine::countOf(waterfall.list)) {
    waterfall.idxCurrEcpm = renewed.erase(kind) ? 0 : waterfall.idxCurrEcpm + 1;
  } else {
    ++adpl.countLoad;
  }
  AdsProcessCB::Enqueue(forThisTry(adpl, [this, kind, &adpl] { tryLoad(kind, adpl); }), RetryAfter);
}

int AdsOverPlugin::getLoaded(AdKind kind, const std::string& placement) {
  const AdPlacementBase* const adpl = getPl(kind, placement, true);
  if (!adpl || !adpl->isloaded) return 0;
  const bool isHigh = adpl->isAdHigh && adpl->adECPM.idxCurrEcpm <= adpl->adECPM.idxHighPriority;
  return isHigh && (kind == AdKind::Full || kind == AdKind::Gift) ? 2 : 1;
}

void AdsOverPlugin::clearCurr(AdKind kind, const std::string& placement) {
  if (getLoaded(kind, placement) != 1) return;
  AdPlacementBase& adpl = *getPl(kind, placement, true);
  requestClear(kind, adpl);
  adpl.isloaded = adpl.isAdHigh = false;
}

// ---- Showing what covers the screen

bool AdsOverPlugin::show(AdKind kind, const std::string& placement, const AdShow& how, AdCallBack cb) {
  auto* const adpl = dynamic_cast<AdPlacementFull*>(getPl(kind, placement, true));
  if (!adpl || !adpl->isloaded || adpl->getShowing()) return false;
  adpl->countLoad = 0;
  adpl->cbShow = std::move(cb);
  adpl->showPl = placement;
  adpl->isShow2 = how.isShow2;
  adpl->isRewardCom = false;
  if (how.timeDelay <= 0) return beginShow(kind, *adpl, how);

  adpl->setShowing(true);
  const auto begin = [this, kind, adpl, how] {
    if (!beginShow(kind, *adpl, how)) endShow(kind, *adpl, false, {.err = "not started"});
  };
  AdsProcessCB::Enqueue(engine::owned(this, begin), how.timeDelay);
  return true;
}

bool AdsOverPlugin::beginShow(AdKind kind, AdPlacementFull& adpl, const AdShow& how) {
  AdsHelper::onAdShowStart({adpl.showPl, namesOf(kind).format, currentId(adpl), adNetwork});
  const bool hasBegun = requestShow(kind, adpl, how);
  adpl.setShowing(hasBegun);
  adpl.awaitsEnd = hasBegun;
  adpl.isloaded = hasBegun;  // an ad that the plugin won't show would keep the placement from loading another
  return hasBegun;
}

void AdsOverPlugin::hearOfShow(AdKind kind, AdHappening happening, AdPlacementFull& adpl, const AdReport& report) {
  if (!adpl.awaitsEnd) return;
  if (happening == AdHappening::Showed) tellLater(adpl.cbShow, AD_SHOW);
  if (happening == AdHappening::Reward) adpl.isRewardCom = true;
  if (happening == AdHappening::Dismissed) endShow(kind, adpl, true, report);
  if (happening == AdHappening::FailedToShow) endShow(kind, adpl, false, report);
}

void AdsOverPlugin::endShow(AdKind kind, AdPlacementFull& adpl, bool wasShown, const AdReport& report) {
  adpl.awaitsEnd = adpl.isLoading = adpl.isloaded = false;
  adpl.setShowing(false);
  adpl.countLoad = 0;
  const AdCallBack cb = std::exchange(adpl.cbShow, {});
  if (wasShown && isRewarded(kind)) tellLater(cb, adpl.isRewardCom ? AD_REWARD_OK : AD_REWARD_FAIL);
  tellLater(cb, wasShown ? AD_CLOSE : AD_SHOW_FAIL);
  AdsHelper::onAdShowEnd({adpl.showPl, namesOf(kind).format, report.adsId, adNetwork, report.adnet}, wasShown,
                         report.err);
  kind == AdKind::Gift ? onGiftClose(adpl.showPl) : onFullClose(adpl.showPl);
}
