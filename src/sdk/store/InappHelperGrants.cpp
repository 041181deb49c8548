// What happens when the store has reported a product as obtained.
#include "engine/Delay.h"
#include "engine/Files.h"
#include "engine/Owned.h"
#include "framework/requests/ApiManager.h"
#include "platform/Device.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/analytics/AppsFlyerHelperScript.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/analytics/LogEventApi.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/store/InappHelper.h"

using engine::Store;

namespace {

bool isRunningDailyPack(const PkgObject& product) {
  return product.typeInapp == PkgObject::Kind::Consumable && product.periodSub > 0 && product.dayPurchased > 0;
}

// Names of analytics events are short and have no dots.
std::string eventSuffix(std::string sku) {
  constexpr std::size_t Longest = 25;
  std::ranges::replace(sku, '.', '_');
  return sku.substr(sku.size() - std::min(sku.size(), Longest));
}

bool cameFromPurchaseCampaign() {
  const auto attribution = AppsFlyerHelperScript::Instance();
  const auto sdk = SDKManager::Instance();
  return attribution && sdk && attribution->checkSameSource("fb") && sdk->mediaCampain.starts_with("iap_");
}

}

void InappHelper::handlePurchaseSuc(const Store::Purchase& p) {
  SdkUtil::logd("IAP handlePurchaseSuc: " + p.sku);
  if (const auto sdk = SDKManager::Instance()) sdk->HideWaitOverlay();
  const bool isAwaited = IsBuying() && p.sku == buySku;
  if (isAwaited && !p.isTest && !SDKManager::isDeviceTest()) logPurchase(p);

  const std::string id = getSkuIdBySku(p.sku), keyOfLast = "iap_" + id + "_paid_out";
  const PkgObject::Kind kind = product(id).typeInapp;
  const bool isPaidOut = kind != PkgObject::Kind::NonConsumable && !p.transactionId.empty() &&
                         PrefsBase::getString(keyOfLast, "") == p.transactionId;
  if (!isPaidOut) {
    PrefsBase::setInt("iap_isPurchase", 1);
    // A subscription that is renewed while it runs begins anew when the store names it after its end.
    if (!_handleSub.hasSub(id)) PrefsBase::setString(keyOfLast, p.transactionId);
    getRewardInapp(p);
    isAwaited ? answer({1, p.sku, p.isTest}) : RestoreCallback(id);
  } else if (isAwaited) {
    answer({.skuid = p.sku});
  }
  if (kind == PkgObject::Kind::Consumable) start(consumeOnceSaved(p.sku));
}

// The store reports a purchase at every start until it is consumed. So money is never taken without its goods: if they
// were lost, they are granted again, and if not, the purchase is known by its transaction.
engine::Routine InappHelper::consumeOnceSaved(std::string sku) {
  co_await engine::Until(&engine::Files::isFlushed);
  Store::current().consume(sku);
}

void InappHelper::logPurchase(const Store::Purchase& p) const {
  constexpr int LeastForAttribution = 50;
  const int percent = PrefsBase::getInt("cf_per_post_iap", 70);  // of a price that counts as revenue
  const float value = p.price * static_cast<float>(percent) / 100;
  FIRhelper::logEvent(
      "IAP_suc_purchase",
      {{"product_id", p.sku}, {"price", value}, {"currency", p.currency}, {"value", value}, {"quantity", 1}});
  FIRhelper::logEvent("IAP_suc_" + eventSuffix(p.sku));
  if (cameFromPurchaseCampaign()) FIRhelper::logEvent("IAP_suc_fb_" + eventSuffix(p.sku));
  if (percent >= LeastForAttribution) {
    AppsFlyerHelperScript::logPurchase(p.sku, engine::format("{0:0.0000}", value), p.currency);
  }
  LogEventApi::Instance().logInApp(p.sku, p.transactionId, p.currency, value, buyWhere);
}

void InappHelper::getRewardInapp(const Store::Purchase& pro) {
  if (!listCurr.listWithSku.contains(pro.sku)) {
    return SdkUtil::logd("IAP buy success but list not contain sku = " + pro.sku);
  }
  const auto obtained = listCurr.listWithSku.at(pro.sku);
  AdsHelper::setRemoveAds(obtained->rcv.removeads);
  if (obtained->typeInapp == PkgObject::Kind::Subscription) return _handleSub.obtain(obtained);
  if (obtained->periodSub < 1) return;

  // The days of the pack are counted on the player's wall, as the server's time is handed over.
  const std::int64_t mPurchaseDate = pro.date + engine::Device::current().fromUtc();
  obtained->countRcvDaily = 1;
  obtained->dayPurchased = obtained->dayRcvFakeSub = SdkUtil::dayNumber(mPurchaseDate);
  obtained->saveDays();
  SdkUtil::logd(engine::format("IAP getRewardInapp day buy={0} daycount={1}", obtained->dayPurchased, 1));
  FakeSubDailyCallback(obtained->id, 1);
}

// Daily packs go by the server's date, so that setting the clock brings nothing.
void InappHelper::checkTime4FakeSub() {
  constexpr int Attempts = 4;
  constexpr float Pause = 60;  // seconds
  SdkUtil::logd("IAP checkTime4FakeSub");
  ++countTryCheckFakeSub;
  const auto sdk = SDKManager::Instance();
  const auto runs = [](const auto& entry) { return isRunningDailyPack(*entry.second); };
  if (!sdk || std::ranges::none_of(listCurr.listWithId, runs)) return;
  if (sdk->timeOnline > 0) return checkFakeSub(sdk->timeOnline);

  ApiManager::getTimeOnline(engine::owned(this, [this, sdk](bool ok, std::int64_t time) {
    if (ok) {
      sdk->timeOnline = static_cast<int>(time / engine::Millis::Minute);
      sdk->timeWhenGetOnline = static_cast<int>(SdkUtil::CurrentTimeMilis() / engine::Millis::Minute);
      checkFakeSub(sdk->timeOnline);
    } else if (countTryCheckFakeSub < Attempts) {
      engine::Delay::call(*this, Pause, [this] { checkTime4FakeSub(); }, engine::Clock::Real);
    }
  }));
}

void InappHelper::checkFakeSub(std::int64_t minutesOnline) {
  const int today = SdkUtil::dayNumber(minutesOnline * engine::Millis::Minute);
  SdkUtil::logd(engine::format("IAP checkFakeSub curr day={0}:{1}", today, minutesOnline));
  for (const auto& [id, pack] : listCurr.listWithId) {
    if (!isRunningDailyPack(*pack)) continue;
    const int daysPassed = today - pack->dayPurchased;
    const std::string line = engine::format("IAP checkFakeSub pack:{0} daybuy={1} ", id, pack->dayPurchased);
    if (daysPassed >= pack->periodSub) {
      SdkUtil::logd(line + "out of date");
      pack->dayPurchased = 0;
      pack->saveDays();
    } else if (pack->dayRcvFakeSub >= today) {
      SdkUtil::logd(line + engine::format("dayrcv={0} has rcv", pack->dayRcvFakeSub));
    } else {
      SdkUtil::logd(line + engine::format("rcv day={0}", daysPassed));
      handleFakeSub(*pack, today);
    }
  }
}

void InappHelper::handleFakeSub(PkgObject& pack, int today) {
  pack.dayRcvFakeSub = today;
  ++pack.countRcvDaily;
  pack.saveDays();
  FakeSubDailyCallback(pack.id, today - pack.dayPurchased + 1);
}
