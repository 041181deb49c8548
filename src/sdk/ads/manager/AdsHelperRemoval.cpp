// Whether the player gets ads at all, and how many are left today.
#include "engine/Numbers.h"
#include "engine/Owned.h"
#include "engine/Time.h"
#include "framework/requests/ApiManager.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"

namespace {

// Keeps the kinds of ad removal a player has as bits in PrefsBase and answers from them whether
// ads are off. A removal for some hours also stores its start and length; isRemoveAds copies both
// into the instance, checkTimedRemoval compares the copy with the clock, and ResetAdsTime ends it.
// A second removal runs by the server's minutes and doesn't touch the bits. Today's shares are
// filled from the policy on a new day and then counted down.
constexpr char KeyRemoved[] = "key_mem_rm_ads";
constexpr char KeyHours[] = "key_mem_rm_time_ads", KeyBought[] = "key_mem_rm_timebuy_ads";
constexpr char KeyInterval[] = "ads_remove_inval", KeyIntervalBegin[] = "ads_remove_inval_tbegin";  // minutes
constexpr char KeyNoAds[] = "time_start_noads_fi";
constexpr char KeyFullLeft[] = "mem_ads_count_showFull", KeyGiftLeft[] = "mem_ads_count_showGift";

int removed() {
  return PrefsBase::getInt(KeyRemoved, 0);
}

// Saved with the frame, and so together with the rest of the purchase that pays for it.
void setRemoved(int bits) {
  PrefsBase::setInt(KeyRemoved, bits);
}

int minutesOf(std::int64_t milliseconds) {
  return static_cast<int>(milliseconds / engine::Millis::Minute);
}

int minutesNow() {
  return minutesOf(GameHelper::CurrentTimeMilisReal());
}

// Stores the server's minute and the device's minute of the same moment. isRemoveAdsInterval uses
// just the difference of the device's clock, so that clock may be set wrong as long as it runs on
// evenly.
void learnServerTime(std::int64_t time) {
  const auto sdk = SDKManager::Instance();
  if (!sdk) return;
  sdk->timeOnline = minutesOf(time);
  sdk->timeWhenGetOnline = minutesNow();
}

}

bool AdsHelper::isRemoveAds(int flagCheckGift) {
  const int bits = removed();
  if (const auto self = Instance(); self && !(bits & RemovedForATime)) {
    self->flagTimeRmAd = self->timeRmAd = 0;
  } else if (self && self->flagTimeRmAd <= 0) {
    // Read only while the copy is 0, which is why setRemoveAds must update the copy itself when a
    // new purchase replaces an old one.
    self->flagTimeRmAd = PrefsBase::getInt(KeyBought, 0);
    self->timeRmAd = engine::multiplySaturated(PrefsBase::getInt(KeyHours, 0), 3600);
  }
  // With flagCheckGift 1 the question is about rewarded ads, which only their own bit removes.
  // Otherwise one bit of whatever kind is enough.
  return flagCheckGift == 1 ? (bits & RemovedWithRewarded) != 0 : bits > 0;
}

void AdsHelper::setRemoveAds(int flag, int timeRemoveHours, std::int64_t timeBuy) {
  adLog("ads helper rmads setRemoveAds flag={0}-time={1}-timeBuy={2}", flag, timeRemoveHours, timeBuy);
  if (flag < 1) return;
  const auto self = Instance();
  if (timeRemoveHours > 0) {
    constexpr int NoTime = 9999;  // or less: the caller doesn't know when it was bought
    const int bought = static_cast<int>(timeBuy <= NoTime ? now() / 1000 : timeBuy);
    PrefsBase::setInt(KeyHours, timeRemoveHours);
    PrefsBase::setInt(KeyBought, bought);
    // With hours given, the caller's flag is replaced, so a removal for a time can't set the bit
    // of another kind.
    flag = RemovedForATime;
    if (self) self->flagTimeRmAd = bought;
    if (self) self->timeRmAd = engine::multiplySaturated(timeRemoveHours, 3600);
  }
  // Kinds add up: the new bit joins those already stored. The start and hours of a timed removal
  // are overwritten, not added.
  setRemoved(removed() | flag);
  if (!self) return;
  self->hideBanner(false);
  self->hideBannerCollapse(false);
  self->hideBannerRect();
}

std::int64_t AdsHelper::timePurchaseRemoveAdWithTime() {
  // Widened before the multiplication, since seconds of the present day times 1000 don't fit an
  // int.
  return removed() < 1 ? 0 : std::int64_t{PrefsBase::getInt(KeyBought, 0)} * 1000;
}

void AdsHelper::checkTimedRemoval() {
  constexpr float Every = 5;  // seconds
  // The frame time is added only when the first two tests let it through, so the sum stands still
  // without a timed removal.
  if (flagTimeRmAd <= 0 || timeRmAd <= 0 || (time4CheckTimeRm += engine::Time::frame()) < Every) return;
  time4CheckTimeRm = 0;
  // Bought at second 1000000 for 2 hours, the removal ends at second 1007200, with up to 5 seconds
  // of delay.
  if (now() / 1000 - flagTimeRmAd >= timeRmAd) ResetAdsTime();
}

void AdsHelper::ResetAdsTime() {
  adLog("ads helper rmads ResetAdsTime");
  flagTimeRmAd = timeRmAd = 0;
  PrefsBase::setInt(KeyBought, 0);
  PrefsBase::setInt(KeyHours, 0);
  // Clears this one bit; a removal of another kind stays in force.
  setRemoved(removed() & ~RemovedForATime);
}

void AdsHelper::resetAdsSub() {
  adLog("ads helper rmads resetAdsSub");
  setRemoved(removed() & ~RemovedBySubscription);
}

// ---- By the server's time

void AdsHelper::removeAdsWithTimeInterval(int timeIntervalInHour, std::function<void(bool)> result) {
  ApiManager::getTimeOnline([timeIntervalInHour, result](bool ok, std::int64_t time) {
    if (result) result(ok);
    if (!ok) return;
    learnServerTime(time);
    PrefsBase::setInt(KeyInterval, engine::multiplySaturated(timeIntervalInHour, 60));
    PrefsBase::setInt(KeyIntervalBegin, minutesOf(time));
  });
}

void AdsHelper::checkRemoveAdsInterval() {
  constexpr int MostTries = 4;
  constexpr float TryAgainAfter = 60;  // seconds
  if (PrefsBase::getInt(KeyInterval, 0) <= 0) return;
  // Counted before asking, so failures 1 to 3 plan another try after a minute and the fourth gives
  // up.
  ++countTryCheckRemoveInterval;
  ApiManager::getTimeOnline(engine::owned(this, [this](bool ok, std::int64_t time) {
    if (ok) return learnServerTime(time);
    if (countTryCheckRemoveInterval >= MostTries) return;
    engine::Delay::call(*this, TryAgainAfter, [this] { checkRemoveAdsInterval(); });
  }));
}

// The server's time is the one last learned, and the device's minutes since then.
bool AdsHelper::isRemoveAdsInterval() const {
  const auto sdk = SDKManager::Instance();
  // 64 bits wide, because the stored length may be saturated and the start is added to it below.
  const std::int64_t length = PrefsBase::getInt(KeyInterval, 0);
  if (length < 1 || !sdk || sdk->timeOnline < 1 || cfStatusRemoveAdsInterval != 1) return false;
  const int since = minutesNow() - sdk->timeWhenGetOnline;
  // Begun at minute 1000 for 120 minutes and learned at 1030, 90 are left: the answer is true
  // while 1 to 89 minutes have passed since.
  return since > 0 && since < length + PrefsBase::getInt(KeyIntervalBegin, 0) - sdk->timeOnline;
}

// ---- For a few hours, or by the policy

void AdsHelper::setStartTimeNoAds() {
  PrefsBase::setInt(KeyNoAds, minutesNow());
}

bool AdsHelper::isNoAdsTime() {
  constexpr int Length = 240;  // minutes
  // Minute 240 still counts. A start that was never saved reads as minute 0.
  if (minutesNow() - PrefsBase::getInt(KeyNoAds, 0) > Length) return false;
  adLog("ads helper isNoAdsTime true");
  return true;
}

bool AdsHelper::isDisableAds(AdSwitch flag) const {
  // A set bit allows the format: mask 5 allows switches 0 and 2 and disables 1.
  return !(currConfig.maskAdsStatus & 1 << static_cast<int>(flag));
}

// ---- Today's share

void AdsHelper::checkTotalShowGiftFull() {
  const auto sdk = SDKManager::Instance();
  // The flag is only read here, so each call while it is set refills both shares and counts one
  // more day.
  if (sdk && sdk->flagNewDay) {
    adLog("ads helper reset TotalShowGift");
    PrefsBase::setInt(KeyFullLeft, currConfig.fullTotalOfday);
    PrefsBase::setInt(KeyGiftLeft, currConfig.giftTotalOfday);
    PrefsBase::setInt("analy_pr_dayReturn", PrefsBase::getInt("analy_pr_dayReturn", -1) + 1);
  }
  countFullShowOfDay = PrefsBase::getInt(KeyFullLeft, currConfig.fullTotalOfday);
  countGiftShowOfDay = PrefsBase::getInt(KeyGiftLeft, currConfig.giftTotalOfday);
  isNewlogFirtOpen = PrefsBase::getInt("cf_open_newlogic", 24);
}

void AdsHelper::subCountShowFull() {
  if (countFullShowOfDay > 0) PrefsBase::setInt(KeyFullLeft, --countFullShowOfDay);
}

void AdsHelper::subCountShowGift() {
  if (countGiftShowOfDay > 0) PrefsBase::setInt(KeyGiftLeft, --countGiftShowOfDay);
}
