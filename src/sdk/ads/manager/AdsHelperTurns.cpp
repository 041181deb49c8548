// Loading what covers the screen. A turn asks one network after the other, until one has an ad.
#include "engine/Owned.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/policy/AdTexts.h"

using adtext::prefixed;
using enum AD_State;
using namespace AdNetwork;

namespace {

// Loads interstitials, rewarded formats in their place and rewarded ads, and tells whether one is
// ready. A request passes its checks, puts its callback into _cbFullLoad or _cbGiftLoad and begins
// a turn at the shared index of its order. loadFullCircle and loadGiftCircle then take one step
// each time they are called, and a network's failure calls them again, until an ad is loaded or
// the turn runs out. Whoever ends the turn empties the stored callback as it tells it. The queries
// at the end search the orders without loading or moving a turn.
constexpr int LoadsNative = 1, LoadsLowFloor = 2;

// Which part the network came from matters only for the log.
struct Ready {
  int id;
  bool isInRing;
};

// The first network of an order that has an ad. Its tail counts only with `isAll`, or when there is no ring.
template <class Test>
std::optional<Ready> firstReady(const AdOrder& order, bool isAll, Test hasAd) {
  // Searched from the front of the ring, not from the index of the turn: the answer is that an ad
  // exists, not which one comes next.
  if (const auto id = std::ranges::find_if(order.ring, hasAd); id != order.ring.end()) return Ready{*id, true};
  // With ring 1, 2 and tail 3, where only 3 has an ad, the result is empty unless `isAll` is set.
  if (!isAll && !order.ring.empty()) return std::nullopt;
  if (const auto id = std::ranges::find_if(order.tail, hasAd); id != order.tail.end()) return Ready{*id, false};
  return std::nullopt;
}

}

// What an id of the interstitials' order stands for.
AdKind AdsHelper::kindOf(int id) const {
  // The native id has no fixed kind; nativeKind() decides at the time of the call. Ids not named
  // here are plain interstitials.
  if (id == AdmobNative) return nativeKind();
  if (id == MaxMy || id == MetaNative || id == MetaNative2) return AdKind::NativeFull;
  return id == AdmobRwInter ? AdKind::FullRwInter : id == AdmobRwRw ? AdKind::FullRwRw : AdKind::Full;
}

// ---- Interstitials

const IntervalLevelShowfull* AdsHelper::intervalAt(int level) const {
  for (const IntervalLevelShowfull& interval : currConfig.fullListIntervalShow) {
    // Both ends belong to the interval, and the first that fits wins.
    if (interval.startlevel <= level && level <= interval.endLevel) return &interval;
  }
  return nullptr;
}

// Of so many requests for an interstitial, one shows it.
int AdsHelper::numoverAt(int level) const {
  const IntervalLevelShowfull* const interval = intervalAt(level);
  return interval ? interval->deltal4Show : currConfig.fullDefaultNumover;
}

bool AdsHelper::hasFullBegun(const std::string& placement, std::string_view request, int level,
                             float secondsAhead) const {
  const ObjectAdsCf& policy = currConfig;
  const Visit now = visit();
  // All three limits must be met. The seconds ahead let a load start before the ad may be shown:
  // with a start at 60 and 20 ahead, it is allowed from second 40.
  if (now.session >= policy.fullSessionStart && level >= policy.fullLevelStart &&
      now.timeEnterGame + secondsAhead >= static_cast<float>(policy.fullTimeStart)) {
    return true;
  }
  return adRefusal("ads full {0} helper {1} lvstart: curr={2} lvs={3} dtstart={4} dtcf={5} ss={6} cfss={7}", placement,
                   request, level, policy.fullLevelStart, now.timeEnterGame, policy.fullTimeStart, now.session,
                   policy.fullSessionStart);
}

bool AdsHelper::mayLoadFull(const std::string& placement, bool isSplash, int level, bool ischecknumover) const {
  if (isOff(AdSwitch::Full)) return adRefusal("ads full {0} helper loadFull4ThisTurn is removee ads", placement);
  // The 1 stands for the request to come. With an ad at every third request, loading is refused at
  // counts 0 and 1 and allowed from 2, so that the ad can be ready in time.
  if (ischecknumover && !isSplash && deltaloverCountFull + 1 < numoverAt(level)) {
    return adRefusal("ads full {0} helper loadFull4ThisTurn 2 check delta count full", placement);
  }
  // The splash skips this limit and the count of requests, but not the switch above or today's
  // share below.
  if (!isSplash && !hasFullBegun(placement, "loadFull4ThisTurn", level, LoadAhead)) return false;
  return countFullShowOfDay > 0 || adRefusal("ads full {0} helper loadFull4ThisTurn over num show of day, to={1}",
                                             placement, currConfig.fullTotalOfday);
}

void AdsHelper::loadFull4ThisTurn(std::string placement, bool isSplash, int level, int typeImg, bool ischecknumover,
                                  AdCallBack cb) {
  placement = prefixed("full_", placement);
  if (!isinitCall) return adLog("ads full {0} helper loadFull4ThisTurn ad not init", placement);
  // A new request takes the place of a waiting one, whose callback is dropped without an answer.
  _cbFullLoad = {};
  if (!mayLoadFull(placement, isSplash, level, ischecknumover)) return tell(cb, AD_LOAD_FAIL);
  adLog("ads full {0} helper loadFull4ThisTurn load", placement);
  _cbFullLoad = std::move(cb);
  if (fullOrder().empty()) initListFull();
  const AdOrder order = fullOrder(currConfig.GetStepLevelShowfull(level));
  // Orders of different levels may differ in length, so the shared index is fitted to this one
  // before the turn begins there.
  order.wrap(idxFullShowCircle);
  fullTurn.begin(order, idxFullShowCircle);

  // The bits of typeImg choose single loads: 1 native, 2 low floor, 3 both. A positive value
  // leaves out the order, 0 goes by the order, and the splash adds the low floor in either case.
  const bool loadsNative = (typeImg & LoadsNative) && adsAdmobMy;
  const bool loadsLowFloor = ((typeImg & LoadsLowFloor) || isSplash) && adsAdmobMyLower;
  if (loadsNative) adsAdmobMy->load(nativeKind(), placement);
  if (loadsLowFloor) adsAdmobMyLower->loadFull(placement);
  if (typeImg <= 0) loadFullByOrder(placement, level, loadsNative || loadsLowFloor);
}

// Loads what the policy's order says, a rewarded ad that may take its place, and a second ad. For the splash,
// isNewlogFirtOpen may leave all of these out. AdMob's native ad is loaded when nothing else serves the request.
void AdsHelper::loadFullByOrder(const std::string& placement, int level, bool isServed) {
  constexpr int NativeFirst = 4;
  const bool isAtSplash = placement == PLFullSplash;
  const int splash = isNewlogFirtOpen % NoSecondAd;
  // At the splash, modes 1, 2 and those from 8 up use the order. Other placements use it whatever
  // the mode.
  if (!isAtSplash || splash == 1 || splash == 2 || splash >= 8) {
    loadFullCircle(placement, level);
    checkLoadLogicFullRw(placement);
    const bool mayFollow = !isAtSplash || isNewlogFirtOpen < NoSecondAd;
    if (mayFollow && currConfig.hasSecondAd(ObjectAdsCf::SecondAfterFull) && level >= currConfig.full2LevelStart) {
      loadFull2(placement, level);
      // Only the second ad counts as serving here. When just the order was loaded, AdMob's native
      // ad is still loaded beside it as a reserve.
      isServed = true;
    }
  }
  const bool wantsNative =
      isAtSplash && (isNewlogFirtOpen == NativeFirst || isNewlogFirtOpen == NativeFirst + NoSecondAd);
  if (adsAdmobMy && (!isServed || wantsNative)) adsAdmobMy->load(nativeKind(), placement);
}

void AdsHelper::loadFullCircle(const std::string& placement, int lv) {
  adLog("ads full {0} helper loadFullCircle idx={1}", placement, fullTurn.stepsTaken());
  // Looked up for the log alone; the order of this turn was fixed when it began.
  const StepLevelShowfull* const slvf = currConfig.GetStepLevelShowfull(lv);
  if (slvf && !slvf->fullStepShowCircle.empty()) {
    adLog("ads full {0} helper loadFullCircle step=lv{1}-{2}:{3}{4}", placement, slvf->startlevel, slvf->endLevel,
          adtext::listed(slvf->fullStepShowCircle), adtext::listed(slvf->fullStepShowRe, "_{0}"));
  }
  const auto id = fullTurn.next();
  // The member is emptied before the callback runs, so the callback may start a new request
  // without its own being wiped afterwards.
  if (!id) return tell(std::exchange(_cbFullLoad, {}), AD_LOAD_FAIL);
  level4ApplovinFull = lv;
  AdsBase* const ads = getAdsFromId(*id);
  // A network that isn't there costs one step. The calls come to an end because each takes a step
  // from the turn.
  if (!ads) return loadFullCircle(placement, lv);
  const auto onState = [this, placement, lv](AD_State state) {
    // Every state but AD_LOAD_OK moves on to the next network, where loadGiftCircle does so only
    // for two states.
    state == AD_LOAD_OK ? tell(std::exchange(_cbFullLoad, {}), state) : loadFullCircle(placement, lv);
  };
  ads->load(kindOf(*id), placement, engine::owned(this, onState));
}

void AdsHelper::setTimeShowFull() {
  stampFull(false);
}

// ---- Rewarded formats in their place

bool AdsHelper::allowsFullRw(int secondsAhead) const {
  const ObjectAdsCf& policy = currConfig;
  const auto isOver = [secondsAhead](double seconds, int limit) { return seconds + secondsAhead >= limit; };
  // A negative type turns the format off. Both counts and all three times must agree; with a pause
  // of 120 seconds and 30 ahead, loading may start 90 seconds after the last show.
  return policy.fullRwType >= 0 && fullRwNumTotal < policy.fullRwNumTotal &&
         fullRwNumSession < policy.fullRwNumSession && isOver(visit().timeEnterGame, policy.fullRwTimeStart) &&
         isOver(visit().timeEnterSession, policy.fullRwTimeSession) &&
         isOver(static_cast<double>((now() - fullRwTimeShow) / 1000), policy.fullRwDeltatime);
}

void AdsHelper::checkLoadLogicFullRw(const std::string& placement) {
  // Loaded in addition to the order and without a callback, so the outcome doesn't affect the
  // request's answer.
  if (adsAdmobMy && allowsFullRw(LoadAhead)) loadFullRwCircle(placement, currConfig.fullRwType);
}

void AdsHelper::loadFullRw4ThisTurn(std::string placement, int level, const AdCallBack& cb) {
  placement = prefixed("full_", placement);
  if (!isinitCall) return adLog("ads full {0} helper loadFullRw4ThisTurn ad not init", placement);
  if (isOff(AdSwitch::Full)) {
    adLog("ads full {0} helper loadFullRw4ThisTurn is removee ads", placement);
  } else if (visit().session < currConfig.fullSessionStart || level < currConfig.fullLevelStart) {
    adLog("ads full {0} helper loadFullRw4ThisTurn lvstart: curr={1}, lvs={2}ss={3}cfss={4}", placement, level,
          currConfig.fullLevelStart, visit().session, currConfig.fullSessionStart);
  } else if (countFullShowOfDay <= 0) {
    adLog("ads full {0} helper loadFullRw4ThisTurn over num show of day, to={1}", placement, currConfig.fullTotalOfday);
  } else {
    // Unlike checkLoadLogicFullRw, this doesn't ask allowsFullRw: the request itself is reason
    // enough. The callback hears refusals only.
    if (adsAdmobMy) loadFullRwCircle(placement, currConfig.fullRwType);
    return;
  }
  tell(cb, AD_LOAD_FAIL);
}

// 0 the rewarded interstitial, 1 the rewarded ad, 2 the first and else the second, 3 and 4 the other way round.
void AdsHelper::loadFullRwCircle(const std::string& placement, int typeAds) {
  adLog("ads full {0} helper loadFullRwCircle typeAds={1}", placement, typeAds);
  const auto onState = [this, placement, typeAds](AD_State state) {
    // The second try has type 0 or 1, which lies outside 2 to 4, so it can't lead to a third.
    if (state == AD_LOAD_FAIL && typeAds >= 2 && typeAds <= 4) loadFullRwCircle(placement, typeAds == 2 ? 1 : 0);
  };
  const AdKind kind = typeAds == 0 || typeAds == 2 ? AdKind::FullRwInter : AdKind::FullRwRw;
  // Callers must have checked that adsAdmobMy exists.
  adsAdmobMy->load(kind, placement, engine::owned(this, onState));
}

// ---- Rewarded ads

void AdsHelper::loadGift4ThisTurn(std::string placement, int lv, AdCallBack cb) {
  placement = prefixed("gift_", placement);
  if (!isinitCall) return adLog("ads gift {0} helper loadGift4ThisTurn ad not init", placement);
  // Only the policy's switch is asked, not the player's ad removal. Refusals in this method are
  // logged and the callback isn't called, unlike in loadFull4ThisTurn.
  if (isDisableAds(AdSwitch::Gift)) return adLog("ads gift {0} helper loadGift4ThisTurn is dis", placement);
  _cbGiftLoad = {};
  if (countGiftShowOfDay <= 0) {
    return adLog("ads gift {0} helper loadGift4ThisTurn over num show of day, to={1}", placement,
                 currConfig.giftTotalOfday);
  }
  adLog("ads gift {0} helper loadGift4ThisTurn load", placement);
  _cbGiftLoad = std::move(cb);
  if (giftOrder().empty()) initListGift();
  // Rewarded ads have one order for all levels, but the index still has to fit it, as the order
  // may have been rebuilt since.
  giftOrder().wrap(idxGiftShowCircle);
  giftTurn.begin(giftOrder(), idxGiftShowCircle);
  // AdMob's own load comes after the first step: a network that is loading already would leave that without an answer.
  loadGiftCircle(placement, lv);
  if (isFirstShowGift && adsAdmobMy) adsAdmobMy->loadGift(placement);
  // A request for a rewarded ad may also prepare the second ad, from the same level on as after an
  // interstitial.
  if (currConfig.hasSecondAd(ObjectAdsCf::SecondAfterGift) && lv >= currConfig.full2LevelStart)
    loadFull2(placement, lv);
}

void AdsHelper::loadGiftCircle(const std::string& placement, int lv) {
  adLog("ads gift {0} helper loadGiftCircle idx={1}", placement, giftTurn.stepsTaken());
  const auto id = giftTurn.next();
  // Emptied first, for the same reason as in loadFullCircle.
  if (!id) return tell(std::exchange(_cbGiftLoad, {}), AD_LOAD_FAIL);
  level4ApplovinGift = lv;
  AdsBase* const ads = getAdsFromId(*id);
  if (!ads) return loadGiftCircle(placement, lv);
  const auto onState = [this, placement, lv](AD_State state) {
    // A network that is still waiting counts as failed, so the turn goes on. Any other state is
    // passed on as AD_LOAD_OK.
    const bool hasFailed = state == AD_LOAD_FAIL || state == AD_LOAD_OK_WAIT;
    hasFailed ? loadGiftCircle(placement, lv) : tell(std::exchange(_cbGiftLoad, {}), AD_LOAD_OK);
  };
  ads->loadGift(placement, engine::owned(this, onState));
}

// ---- What is ready

// Whether the network has the native ad that the id stands for, or else its interstitial.
bool AdsHelper::isLoaded(int id, const std::string& placement) const {
  AdsBase* const ads = getAdsFromId(id);
  // Ids of the rewarded formats are asked for AdKind::Full too, since only native kinds are asked
  // for by their own kind.
  return ads && ads->getLoaded(isNativeFull(kindOf(id)) ? kindOf(id) : AdKind::Full, placement) > 0;
}

bool AdsHelper::isFull4Show(std::string placement, bool isAll) const {
  placement = prefixed("full_", placement);
  const auto ready = firstReady(fullOrder(), isAll, [&](int id) { return isLoaded(id, placement); });
  if (!ready) return false;
  const AdKind kind = kindOf(ready->id);
  const char* const native = kind == AdKind::NativeFull ? "nt " : kind == AdKind::NativeIcFull ? "ntic " : "";
  adLog("ads full {0} helper isFull4Show {1}{2} true = {3}", placement, native, ready->isInRing ? "main" : "re",
        ready->id);
  return true;
}

bool AdsHelper::hasFullLoaded(std::string placement, bool incluseImg) const {
  placement = prefixed("full_", placement);
  // The low floor network is left out unless incluseImg is set, even when it is the only one with
  // an ad.
  const auto hasAd = [&](int id) { return (incluseImg || id != AdmobLow) && isLoaded(id, placement); };
  return firstReady(fullOrder(), true, hasAd).has_value();
}

bool AdsHelper::isFull24Show(std::string placement) const {
  placement = prefixed("full_", placement);
  // The order of the second ad is searched with its tail, so there is no `isAll` to choose.
  const auto ready = firstReady(full2Order(), true, [&](int id) { return isLoaded(id, placement); });
  if (!ready) return false;
  const char* const where = ready->isInRing ? "m" : isNativeFull(kindOf(ready->id)) ? "r" : "f";
  adLog("ads full {0} helper isFull24Show {1} true = {2}", placement, where, ready->id);
  return true;
}

bool AdsHelper::isGift4Show(std::string placement, bool isAll) const {
  placement = prefixed("gift_", placement);
  // A disabled format is reported as not ready, even if a network still has an ad.
  if (isDisableAds(AdSwitch::Gift)) return adRefusal("ads gift {0} helper isGift4Show is dis", placement);
  const auto hasAd = [&](int id) {
    AdsBase* const ads = getAdsFromId(id);
    return ads && ads->getGiftLoaded(placement) > 0;
  };
  return firstReady(giftOrder(), isAll, hasAd).has_value();
}
