#include "sdk/store/HandleSub.h"

#include "engine/Numbers.h"
#include "platform/Device.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/store/InappHelper.h"

namespace {

std::int64_t localDayOf(std::int64_t seconds) {
  return (seconds + engine::Device::current().fromUtc() / 1000) / SdkUtil::SecondsADay;
}

void reward(SubResultOb& sub) {
  ++sub.countRcv;
  sub.dayDailyRcv = SdkUtil::CurrentTimeSeconds();
  sub.saveData();
  AdsHelper::setRemoveAds(sub.objInapp->rcv.removeads);
  InappHelper::SubCallback(sub.skuId, SdkUtil::SubDay(sub.dayDailyRcv, sub.purchaseDate) + 1);
}

}

bool SubResultOb::isActive() const {
  return statusSub != Inactive && SdkUtil::CurrentTimeSeconds() < purchaseExpire;
}

// The three times stand in one text. Without all of them there is no subscription. One whose time is over may come
// back: the player's clock may be wrong today. Only its last reward ends it for good.
void SubResultOb::loadData() {
  const auto dates = engine::fieldsOf(PrefsBase::getString(skuId + "_date", ""), ',');
  if (dates.size() != 3) return;
  const auto bought = engine::readWhole<std::int64_t>(dates[0]), expires = engine::readWhole<std::int64_t>(dates[1]),
             rewarded = engine::readWhole<std::int64_t>(dates[2]);
  if (!bought || !expires || !rewarded) return;

  countRcv = PrefsBase::getInt(skuId + "_countRcv", 0);
  statusSub = countRcv < objInapp->periodSub ? Running : PrefsBase::getInt(skuId + "_status", Inactive);
  purchaseDate = *bought;
  purchaseExpire = *expires;
  dayDailyRcv = *rewarded;
}

void SubResultOb::saveData() const {
  PrefsBase::setInt(skuId + "_status", statusSub);
  PrefsBase::setInt(skuId + "_countRcv", countRcv);
  PrefsBase::setString(skuId + "_date", engine::format("{0},{1},{2}", purchaseDate, purchaseExpire, dayDailyRcv));
}

void HandleSub::checkStartSub(const InappCountryOb& products) {
  listSubs.clear();
  for (const auto& [id, product] : products.listWithId) {
    if (product->typeInapp != PkgObject::Kind::Subscription) continue;
    SubResultOb sub{id, product};
    sub.loadData();
    if (sub.isActive()) listSubs[id] = sub;
  }
}

void HandleSub::obtain(const std::shared_ptr<PkgObject>& product) {
  if (hasSub(product->id)) return;
  const SubResultOb& sub = listSubs[product->id] = {
      .skuId = product->id,
      .objInapp = product,
      .statusSub = SubResultOb::Obtained,
      .purchaseDate = SdkUtil::CurrentTimeSeconds(),
      .purchaseExpire = SdkUtil::CurrentTimeSeconds() + std::int64_t{product->periodSub} * SdkUtil::SecondsADay};
  sub.saveData();
  checkHandSub();
}

void HandleSub::checkHandSub() {
  handleFirstSub();
  handleDailySub();
}

void HandleSub::handleFirstSub() {
  for (auto& [id, sub] : listSubs) {
    if (sub.statusSub != SubResultOb::Obtained) continue;
    sub.statusSub = SubResultOb::Running;
    sub.countRcv == 0 ? reward(sub) : sub.saveData();
  }
}

void HandleSub::handleDailySub() {
  for (auto& [id, sub] : listSubs) {
    const int rewardsLeft = sub.objInapp->periodSub - sub.countRcv;
    if (!sub.isActive() || rewardsLeft < 1) continue;
    if (isRcvSubOfDay(sub.dayDailyRcv)) {
      if (rewardsLeft == 1) sub.statusSub = SubResultOb::Inactive;
      reward(sub);
    } else if (sub.dayDailyRcv > SdkUtil::CurrentTimeSeconds()) {  // the clock was ahead, and is put right today
      sub.dayDailyRcv = SdkUtil::CurrentTimeSeconds();
      sub.saveData();
    }
  }
}

bool HandleSub::isRcvSubOfDay(std::int64_t tmpRcv) {
  return localDayOf(tmpRcv) < localDayOf(SdkUtil::CurrentTimeSeconds());
}

void HandleSub::checkHasSubContainRemoveAds() const {
  int removed = 0;
  for (const auto& [id, sub] : listSubs) {
    if (sub.isActive()) removed |= sub.objInapp->rcv.removeads & AdsHelper::RemovedBySubscription;
  }
  removed ? AdsHelper::setRemoveAds(removed) : AdsHelper::resetAdsSub();
}

bool HandleSub::hasSub(const std::string& skuid) const {
  return listSubs.contains(skuid) && listSubs.at(skuid).isActive();
}
