// The rewarded ad, from the player's request to its end.
#include "engine/Owned.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/analytics/AnalyticCommonParam.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/analytics/LogEventApi.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"

using enum AD_State;

// The result says at once whether an ad was started, while cb hears later how it went. With ads
// removed, the reward and the close are told before the method returns, and no count or clock is
// touched.
int AdsHelper::showGift(std::string placement, int lv, GiftOptions options, AdCallBack cb) {
  placement = adtext::prefixed("gift_", placement);
  if (isRemoveAds(1)) {
    tell(cb, AD_REWARD_OK);
    tell(cb, AD_CLOSE);  // the game pays at the end
    return GiftShown;
  }
  if (isDisableAds(AdSwitch::Gift)) {
    adLog("ads gift {0} helper showGift is dis", placement);
    return GiftDisabled;
  }
  if (isAnotherAdShowing("gift", placement, "showGift")) return GiftAnotherAd;
  giftOrder().wrap(idxGiftShowCircle);
  levelCurr4Gift = lv;
  if (const Verdict verdict = checkShowGift(); verdict != Verdict::Show) {
    adLog("ads gift {0} helper showGift checkShowGift={1}", placement, static_cast<int>(verdict));
    // A spent daily count starts no load, although the game gets the same GiftTooSoon for both
    // refusals.
    if (verdict == Verdict::TooSoon) loadGift4ThisTurn(placement, lv);
    return GiftTooSoon;
  }

  adLog("ads gift {0} helper showGift lv={1}", placement, lv);
  FIRhelper::logEvent("show_ads_reward_call");
  _cbGiftShow = cb;
  // A forecast, needed for the comparison below before any ad is shown. tryShowGift replaces it
  // with the name of the network it really asks.
  nameShowFullGift = giftWillShow(placement);
  const GiftRequest request{placement, std::make_shared<Caller>(cb), options};
  const bool hasTwin = checkAdShowIsSame(full2WillShow(placement, lv), nameShowFullGift);
  // The 0.1 s are added if the second ad would come from the same family of networks as this one.
  if (!showGiftCircle(request, hasTwin ? 0.1f : 0)) {
    if (isOffline()) {
      FIRhelper::logEvent("show_ads_reward_fail_not_con");
    } else if (std::exchange(isFirstShowGift, false)) {
      FIRhelper::logEvent("show_ads_reward_first_notok");
    }
    _cbGiftShow = {};
    loadGift4ThisTurn(placement, lv);
    return GiftNoneLoaded;
  }
  onGiftBegun(request);
  return GiftShown;
}

void AdsHelper::onGiftBegun(const GiftRequest& request) {
  constexpr float ReportWithin = 3;  // seconds
  isGiftCallMissCB = false;
  const int shown = PrefsBase::getInt("count_gift_4_point", 0) + 1;
  // Has to be stored before checkLogVipAds, which reads the count back from PrefsBase.
  PrefsBase::setInt("count_gift_4_point", shown);
  AnalyticCommonParam::countShowAdsGift(shown);
  checkLogVipAds();
  LogEventApi::Instance().LogAds(AdsTypeLog::Reward, request.placement);
  engine::Delay::call(*this, ReportWithin, [this] { waitCheckCbGiftErr(); });
  // Counts the rewarded ad itself. If addSecondAd then starts another, statusAds2 stands at 2, and
  // the caller hears of the end only after both have ended.
  ++request.caller->statusAds2;
  addSecondAd(request.second(levelCurr4Gift, false));
  CBShowFullGift(2);
}

AdsHelper::Verdict AdsHelper::checkShowGift() const {
  if (countGiftShowOfDay < 1) {
    adLog("ads gift helper checkShowgift over num show of day, to={0}", currConfig.giftTotalOfday);
    return Verdict::Capped;
  }
  // A clock that was set back must not keep the player from his rewards until it has caught up.
  const std::int64_t elapsed = now() - tGiftShow;
  if (elapsed >= currConfig.giftDeltatime || elapsed < 0) return Verdict::Show;
  adLog("ads gift helper checkShowGift + d:{0} dt:{1}", currConfig.giftDeltatime, elapsed);
  return Verdict::TooSoon;
}

// Shares the Caller of the rewarded ad, so both ads count in the same statusAds2. The false stands
// for isFull and makes the policy look at SecondAfterGift.
AdsHelper::Full2Request AdsHelper::GiftRequest::second(int level, bool isAtClose) const {
  const FullOptions how{.isWaitAd = true, .isHideBtClose = options.isHideBtClose, .isAllowShow2 = options.isAllowShow2};
  return {placement, caller, level, false, isAtClose, how, options.isautoClosentfullwhenClick};
}

// Only a loaded value of exactly 2 puts AdMob ahead of the ring; for its turn within the ring,
// anything above 0 will do.
bool AdsHelper::prefersAdmobGift(const std::string& placement) const {
  return currConfig.statusLogicIron > 0 && adsAdmobMy && adsAdmobMy->getGiftLoaded(placement) == 2;
}

// Has to look in the same order as showGiftCircle, or the forecast in showGift names the wrong
// network. Unlike the walk, it leaves the index where it is.
std::string AdsHelper::giftWillShow(const std::string& placement) const {
  if (prefersAdmobGift(placement)) return "admob";
  for (const int id : giftOrder().from(idxGiftShowCircle)) {
    if (AdsBase* const ads = getAdsFromId(id); ads && ads->getGiftLoaded(placement) > 0) return ads->getGiftNetName();
  }
  return "";
}

bool AdsHelper::showGiftCircle(const GiftRequest& request, float timeDelay) {
  const std::string& placement = request.placement;
  adLog("ads gift {0} helper showGiftCircle idxgiftShowCircle={1}", placement, idxGiftShowCircle);
  setIsAdsShowing(false);
  const float delay = timeDelay + (request.options.isShowWait ? 1 : 0);
  if (prefersAdmobGift(placement)) {
    adLog("ads gift {0} helper showGiftCircle show admob high priority", placement);
    // This try does not move the index. If the show fails, the ring follows as usual, and AdMob
    // may get another turn in it.
    if (tryShowGift(*adsAdmobMy, request, delay, true)) return true;
  }
  for (std::size_t tried = 0; const int id : giftOrder().from(idxGiftShowCircle)) {
    if (tried++ < giftOrder().ring.size()) giftOrder().advance(idxGiftShowCircle);
    AdsBase* const ads = getAdsFromId(id);
    if (ads && ads->getGiftLoaded(placement) > 0 && tryShowGift(*ads, request, delay, false)) return true;
  }
  return false;
}

bool AdsHelper::tryShowGift(AdsBase& ads, const GiftRequest& request, float delay, bool isHigh) {
  const auto onState = [this, request, isHigh, network = ads.adsType](AD_State state) {
    if (!isHigh) {
      adLog("ads gift {0} helper showGiftCircle callback ads={1}, state={2}", request.placement, network,
            engine::nameOf(state));
    }
    onGiftState(request, state);
    // Comes after onGiftState, which may have begun a second ad and so stamped tFullShow. The
    // maximum taken in holdFullBackAfterGift keeps that later time.
    if (isHigh && IsFinal(state)) holdFullBackAfterGift();
  };
  nameShowFullGift = ads.getGiftNetName();
  if (!ads.showGift(request.placement, {.timeDelay = delay}, engine::owned(this, onState))) return false;

  subCountShowGift();
  setIsAdsShowing(true);
  showTransFullGift();
  // onGiftState stamps tGiftShow again at the end, so the interval normally runs from there; this
  // value counts until then.
  tGiftShow = tShowAdsCheckContinue = now();
  const std::string event = "show_ads_reward_" + std::to_string(ads.adsType);
  FIRhelper::logEvent("show_ads_reward");
  FIRhelper::logEvent(event);
  if (isHigh) FIRhelper::logEvent(event + "_high");
  FIRhelper::logEvent("show_ads_total");
  logCountTotal();
  if (request.options.isShowWait) SDKManager::showWait4ShowFull();
  return true;
}

void AdsHelper::onGiftState(const GiftRequest& request, AD_State state) {
  if (state == AD_SHOW) hideCover();
  if (!IsFinal(state)) return tell(request.caller->cb, state);
  isGiftCallMissCB = true;
  onclickCloseFullGift(false, false, false, false);
  addSecondAd(request.second(levelCurr4Full, true));
  tellEnd(*request.caller, state);
}

// The interstitials' clock is set so that their interval ends no sooner than the policy's pause after AdMob's best
// rewarded ad.
void AdsHelper::holdFullBackAfterGift() {
  constexpr int ShortestPause = 2001;  // ms
  if (currConfig.fullDeltaTime4Gift < ShortestPause) return;
  // With a pause of 10000, an interval of 30000 and now at 100000, the clock is set to 80000, so
  // the interval ends at 110000, just after the pause. If tFullShow already stands at 95000, it
  // stays, since that keeps interstitials back for longer.
  tFullShow = std::max(tFullShow, now() + currConfig.fullDeltaTime4Gift - fullInterval());
}
