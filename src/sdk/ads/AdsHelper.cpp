/*
 * Keeps the bits of removed ads in the preferences and shows one platform ad at a time. showFull
 * and showGift ask those bits first and then share Show, where isShowing bars a second ad until
 * the first has closed.
 */
#include "sdk/ads/AdsHelper.h"

#include "platform/Ads.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(AdsHelper, engine::Component)

using engine::Ads;

namespace {
constexpr int NoneLoaded = -2;
constexpr int AnotherAd = -3;
constexpr char KeyRemoved[] = "key_mem_rm_ads";
}

bool AdsHelper::isRemoveAds(int flagCheckGift) {
  const int removed = PrefsBase::getInt(KeyRemoved, 0);
  // With only RemovedForATime (8) set, interstitials are removed but rewarded ads are not, since 8
  // & 6 is 0.
  return flagCheckGift == 1 ? (removed & RemovedWithRewarded) != 0 : removed > 0;
}

void AdsHelper::setRemoveAds(int flag) {
  if (flag > 0) PrefsBase::setInt(KeyRemoved, PrefsBase::getInt(KeyRemoved, 0) | flag);
}

void AdsHelper::resetAdsSub() {
  PrefsBase::setInt(KeyRemoved, PrefsBase::getInt(KeyRemoved, 0) & ~RemovedBySubscription);
}

bool AdsHelper::showFull(const std::string&, int, int, AdCallBack cb) {
  return !isRemoveAds(0) && Show(Ads::Kind::Short, std::move(cb)) == 0;
}

int AdsHelper::showGift(const std::string&, int, AdCallBack cb) {
  if (!isRemoveAds(1)) return Show(Ads::Kind::Rewarded, std::move(cb));
  // The caller hears of the reward and the close before this method returns.
  cb(AD_State::AD_REWARD_OK);
  cb(AD_State::AD_CLOSE);
  return 0;
}

int AdsHelper::Show(Ads::Kind kind, AdCallBack cb) {
  if (isShowing) return AnotherAd;
  const auto report = [self = engine::Ref<AdsHelper>(this), cb = std::move(cb)](Ads::Event event) {
    // Cleared before the caller hears of the close, so that its callback can already ask for the
    // next ad.
    if (self && event == Ads::Event::Closed) self->isShowing = false;
    if (!cb) return;
    switch (event) {
      case Ads::Event::Shown:
        return cb(AD_State::AD_SHOW);
      case Ads::Event::Rewarded:
        return cb(AD_State::AD_REWARD_OK);
      case Ads::Event::Closed:
        return cb(AD_State::AD_CLOSE);
    }
  };
  isShowing = Ads::current().show(kind, report);
  return isShowing ? 0 : NoneLoaded;
}

void AdsHelper::loadFull4ThisTurn(const std::string&, bool, int, int, bool, const AdCallBack&) {}
