#pragma once

#include "engine/Signal.h"
#include "framework/Singleton.h"
#include "platform/Store.h"
#include "sdk/store/HandleSub.h"
#include "sdk/store/InappUtil.h"

// The answer to a purchase.
struct PurchaseCallback {
  int status = 0;     // 1: obtained
  std::string skuid;  // the store's name of the product
  bool isSandbox = false;
};

// The game's door to the store: the catalogue of products, buying them one at a time, and what a product brings by
// itself, which is the removal of ads and days with a reward. Products are named by their id in the catalogue.
class InappHelper : public Singleton<InappHelper> {
  DESCRIBED(InappHelper)

  using Answer = std::function<void(const PurchaseCallback&)>;

  // A subscription, or a daily pack, gives the reward of a day: the product's id, and the day from 1.
  static engine::PerRun<engine::Signal<const std::string&, int>> SubCallback, FakeSubDailyCallback;
  // The store has reported a product for which nobody in this run is waiting.
  static engine::PerRun<engine::Signal<const std::string&>> RestoreCallback;

  std::map<std::string, InappCountryOb> listAll;
  InappCountryOb listCurr;  // of the player's country
  HandleSub _handleSub;

  void onCreated() override;

  // ---- The catalogue. An id that it doesn't list answers like a product that has nothing.
  void fetchInitialProducts();
  std::string getPrice(const std::string& skuId) const { return product(skuId).price; }
  int getPointVip(const std::string& skuId) const { return product(skuId).vip; }
  bool getRemoveAllAds(const std::string& skuId) const;
  bool getRemoveAdsFull(const std::string& skuId) const { return getReceiver(skuId).removeads > 0; }
  int getDayReward(const std::string& skuId) const { return product(skuId).periodSub; }
  const InappRcvObject& getReceiver(const std::string& skuId) const { return product(skuId).rcv; }
  int getMoneyRcv(const std::string& skuId, const std::string& key) const { return getReceiver(skuId).getMoney(key); }
  int getItemRcv(const std::string& skuId, const std::string& key) const { return getReceiver(skuId).getItem(key); }
  std::optional<InappRcvItemsObject> getEquipmentRcv(const std::string& skuId, const std::string& key) const {
    return getReceiver(skuId).getEquipment(key);
  }
  std::string getSkuIdBySku(const std::string& sku) const;

  // ---- Buying. The callback is answered once; `where` tells the log which screen has sold the product.
  void BuyPackage(const std::string& skuId, std::string where, Answer cb);
  void BuySubscription(const std::string& skuId, std::string where, Answer cb);
  bool IsBuying() const { return !buySku.empty(); }
  // When a running subscription was obtained, in Unix seconds; else 0.
  std::int64_t GetPurchaseDate(const std::string& skuId) const;

  // Once the game can take rewards: asks the store what the player owns, and gives what is due today.
  void RestorePurchases();
  void handlePurchaseSuc(const engine::Store::Purchase& p);

  // The addresses of the privacy policy and the terms of use; empty while there are none.
  static std::string linkPolicy();
  static std::string linkTermsofuse();
  static void onclickPolicy();
  static void onclickTermsofuse();

 private:
  const PkgObject& product(const std::string& skuId) const;
  void answer(const PurchaseCallback& result);
  engine::Routine consumeOnceSaved(std::string sku);
  void onOwnedPurchases(const std::vector<engine::Store::Purchase>& owned);
  void logPurchase(const engine::Store::Purchase& p) const;
  void getRewardInapp(const engine::Store::Purchase& pro);
  void checkTime4FakeSub();
  void checkFakeSub(std::int64_t minutesOnline);
  static void handleFakeSub(PkgObject& pack, int today);

  // Of the purchase that is under way.
  std::string buySku, buyWhere;
  Answer _callback;

  int countTryCheckFakeSub = 0;
};
