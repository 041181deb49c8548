#include "sdk/store/HandleSub.h"

#include "engine/Numbers.h"
#include "framework/store/SaveTogether.h"
#include "platform/Device.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/store/InappHelper.h"

namespace {

constexpr std::int64_t Day = 86'400;  // seconds

std::int64_t now() {
  return SdkUtil::CurrentTimeMilis() / 1000;
}

std::int64_t localDayOf(std::int64_t seconds) {
  return (seconds + engine::Device::current().fromUtc() / 1000) / Day;
}

void reward(SubResultOb& sub) {
  const SaveTogether together;
  ++sub.countRcv;
  sub.dayDailyRcv = now();
  sub.statusSub = sub.countRcv < sub.objInapp->periodSub ? SubResultOb::Running : SubResultOb::Inactive;
  sub.saveData();
  AdsHelper::setRemoveAds(sub.objInapp->rcv.removeads);
  InappHelper::SubCallback(sub.skuId, SdkUtil::SubDay(sub.dayDailyRcv, sub.purchaseDate) + 1);
}

}

bool SubResultOb::isActive() const {
  return statusSub != Inactive && now() < purchaseExpire;
}

// The three times stand in one text. Without all of them there is no subscription.
void SubResultOb::loadData() {
  const std::string dates = PrefsBase::getString(skuId + "_date", "");
  const std::size_t first = dates.find(','), last = dates.rfind(',');
  if (first == last) return;
  const auto bought = engine::readWhole<std::int64_t>(dates.substr(0, first));
  const auto expires = engine::readWhole<std::int64_t>(dates.substr(first + 1, last - first - 1));
  const auto rewarded = engine::readWhole<std::int64_t>(dates.substr(last + 1));
  if (!bought || !expires || !rewarded) return;

  statusSub = PrefsBase::getInt(skuId + "_status", Inactive);
  countRcv = PrefsBase::getInt(skuId + "_countRcv", 0);
  purchaseDate = *bought;
  purchaseExpire = *expires;
  dayDailyRcv = *rewarded;
  if (isActive()) return;
  statusSub = Inactive;
  saveData();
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
  const SubResultOb& sub = listSubs[product->id] = {.skuId = product->id,
                                                    .objInapp = product,
                                                    .statusSub = SubResultOb::Obtained,
                                                    .purchaseDate = now(),
                                                    .purchaseExpire = now() + product->periodSub * Day};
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
    if (sub.isActive() && sub.countRcv < sub.objInapp->periodSub && isRcvSubOfDay(sub.dayDailyRcv)) reward(sub);
  }
}

bool HandleSub::isRcvSubOfDay(std::int64_t tmpRcv) {
  return localDayOf(tmpRcv) < localDayOf(now());
}

void HandleSub::checkHasSubContainRemoveAds() const {
  const auto removesAds = [](const auto& entry) {
    return entry.second.isActive() && (entry.second.objInapp->rcv.removeads & AdsHelper::RemovedBySubscription);
  };
  if (std::ranges::none_of(listSubs, removesAds)) AdsHelper::resetAdsSub();
}

bool HandleSub::hasSub(const std::string& skuid) const {
  return listSubs.contains(skuid) && listSubs.at(skuid).isActive();
}
