// The rewarded ad, from the player's request to its end.
#include "engine/Owned.h"
#include "framework/requests/LogEventApi.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"

using enum AD_State;

int AdsHelper::showGift(std::string placement, int lv, GiftOptions options, AdCallBack cb) {
  constexpr float ReportWithin = 3;  // seconds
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
    if (verdict == Verdict::TooSoon) loadGift4ThisTurn(placement, lv);
    return GiftTooSoon;
  }

  adLog("ads gift {0} helper showGift lv={1}", placement, lv);
  FIRhelper::logEvent("show_ads_reward_call");
  _cbGiftShow = cb;
  nameShowFullGift = giftWillShow(placement);
  statusAds2 = 0;
  const bool hasTwin = checkAdShowIsSame(full2WillShow(placement, lv), nameShowFullGift);
  if (!showGiftCircle(placement, options, hasTwin ? 0.1f : 0)) {
    if (isOffline()) {
      FIRhelper::logEvent("show_ads_reward_fail_not_con");
    } else if (std::exchange(isFirstShowGift, false)) {
      FIRhelper::logEvent("show_ads_reward_first_notok");
    }
    _cbGiftShow = {};
    loadGift4ThisTurn(placement, lv);
    return GiftNoneLoaded;
  }

  isGiftCallMissCB = false;
  const int shown = PrefsBase::getInt("count_gift_4_point", 0) + 1;
  PrefsBase::setInt("count_gift_4_point", shown);
  PrefsBase::setInt("analy_pr_countShowAdsGift", shown);
  checkLogVipAds();
  LogEventApi::Instance().LogAds(AdsTypeLog::Reward, placement);
  engine::Delay::call(*this, ReportWithin, [this] { waitCheckCbGiftErr(); });
  ++statusAds2;
  addSecondAd(secondAfterGift(placement, levelCurr4Gift, options, false), cb);
  CBShowFullGift(2);
  return GiftShown;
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

AdsHelper::Full2Request AdsHelper::secondAfterGift(const std::string& placement, int level, const GiftOptions& options,
                                                   bool isAtClose) {
  const FullOptions second{
      .isWaitAd = true, .isHideBtClose = options.isHideBtClose, .isAllowShow2 = options.isAllowShow2};
  return {placement, level, false, isAtClose, second, options.isautoClosentfullwhenClick};
}

bool AdsHelper::prefersAdmobGift(const std::string& placement) const {
  return currConfig.statusLogicIron > 0 && adsAdmobMy && adsAdmobMy->getGiftLoaded(placement) == 2;
}

std::string AdsHelper::giftWillShow(const std::string& placement) const {
  if (prefersAdmobGift(placement)) return "admob";
  for (const int id : giftOrder().from(idxGiftShowCircle)) {
    if (AdsBase* const ads = getAdsFromId(id); ads && ads->getGiftLoaded(placement) > 0) return ads->getNetName();
  }
  return "";
}

bool AdsHelper::showGiftCircle(const std::string& placement, const GiftOptions& options, float timeDelay) {
  adLog("ads gift {0} helper showGiftCircle idxgiftShowCircle={1}", placement, idxGiftShowCircle);
  setIsAdsShowing(false);
  const float delay = timeDelay + (options.isShowWait ? 1 : 0);
  if (prefersAdmobGift(placement)) {
    adLog("ads gift {0} helper showGiftCircle show admob high priority", placement);
    if (tryShowGift(*adsAdmobMy, placement, options, delay, true)) return true;
  }
  for (std::size_t tried = 0; const int id : giftOrder().from(idxGiftShowCircle)) {
    if (tried++ < giftOrder().ring.size()) giftOrder().advance(idxGiftShowCircle);
    AdsBase* const ads = getAdsFromId(id);
    if (ads && ads->getGiftLoaded(placement) > 0 && tryShowGift(*ads, placement, options, delay, false)) return true;
  }
  return false;
}

bool AdsHelper::tryShowGift(AdsBase& ads, const std::string& placement, const GiftOptions& options, float delay,
                            bool isHigh) {
  const auto onState = [this, placement, options, isHigh, network = ads.adsType](AD_State state) {
    adLog("ads gift {0} helper showGiftCircle callback ads={1}, state={2}", placement, network, engine::nameOf(state));
    onGiftState(placement, options, state);
    if (isHigh && IsFinal(state)) holdFullBackAfterGift();
  };
  nameShowFullGift = ads.getNetName();
  if (!ads.showGift(placement, {.timeDelay = delay}, engine::owned(this, onState))) return false;

  subCountShowGift();
  setIsAdsShowing(true);
  showTransFullGift();
  tGiftShow = tShowAdsCheckContinue = now();
  const std::string event = "show_ads_reward_" + std::to_string(ads.adsType);
  FIRhelper::logEvent("show_ads_reward");
  FIRhelper::logEvent(event);
  if (isHigh) FIRhelper::logEvent(event + "_high");
  FIRhelper::logEvent("show_ads_total");
  logCountTotal();
  if (options.isShowWait) showWait4ShowFull();
  return true;
}

void AdsHelper::onGiftState(const std::string& placement, const GiftOptions& options, AD_State state) {
  if (state == AD_SHOW || IsFinal(state)) hideCover();
  if (!IsFinal(state)) return tell(_cbGiftShow, state);
  isGiftCallMissCB = true;
  tGiftShow = now();
  addSecondAd(secondAfterGift(placement, levelCurr4Full, options, true), _cbGiftShow);
  if (isLastOfRequest()) tell(_cbGiftShow, state);
}

// The interstitials' clock is set so that their interval ends no sooner than the policy's pause after a rewarded ad.
void AdsHelper::holdFullBackAfterGift() {
  constexpr int ShortestPause = 2001;  // ms
  if (currConfig.fullDeltaTime4Gift < ShortestPause) return;
  tFullShow = std::max(tFullShow, now() + currConfig.fullDeltaTime4Gift - fullInterval());
}
