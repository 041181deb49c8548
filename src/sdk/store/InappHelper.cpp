/*
 * Picks the catalogue for the player's country, buys from it and restores what is owned. onCreated
 * fills listCurr first, since lookups and purchases read it. BuyPackage keeps the purchase under
 * way in buySku, buyWhere and _callback; the store's reply goes to handlePurchaseSuc on success
 * and straight to answer on failure. Purchases found by RestorePurchases take the same road
 * through handlePurchaseSuc.
 */
#include "sdk/store/InappHelper.h"

#include "engine/Content.h"
#include "engine/Files.h"
#include "engine/Owned.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(InappHelper, engine::Component)

engine::PerRun<engine::Signal<const std::string&, int>> InappHelper::SubCallback, InappHelper::FakeSubDailyCallback;
engine::PerRun<engine::Signal<const std::string&>> InappHelper::RestoreCallback;

using engine::Store;

namespace {

// A downloaded catalogue takes the place of the one that came with the game, unless it is damaged.
std::map<std::string, InappCountryOb> readCatalogue() {
  constexpr std::size_t Shortest = 10;
  std::map<std::string, InappCountryOb> countries;
  const std::string downloaded = engine::Files::read("files/cf_ina_ga.txt").value_or("");
  try {
    if (downloaded.size() >= Shortest) InappUtil::parserDataSkus(downloaded, countries);
  } catch (const engine::JsonError& error) {
    engine::Log::error(error.what());
  }
  // The default entry decides, because fetchInitialProducts falls back to it. Without it the
  // game's own text is parsed, and parserDataSkus first clears whatever was read.
  if (countries.contains("default")) return countries;
  InappUtil::parserDataSkus(engine::Content::text("Inapp/Android/data.json").value_or(""), countries);
  return countries;
}

}

void InappHelper::onCreated() {
  Singleton::onCreated();
  fetchInitialProducts();
  _handleSub.checkStartSub(listCurr);
}

// ---- The catalogue

void InappHelper::fetchInitialProducts() {
  listAll = readCatalogue();
  const std::string code = PrefsBase::getString("mem_countryCode", "");
  // A country without its own list gets the default one. The copy shares its PkgObjects with
  // listAll, so a changed day shows in both.
  listCurr = listAll.at(listAll.contains(code) ? code : "default");
}

const PkgObject& InappHelper::product(const std::string& skuId) const {
  static const PkgObject nothing;
  return listCurr.listWithId.contains(skuId) ? *listCurr.listWithId.at(skuId) : nothing;
}

bool InappHelper::getRemoveAllAds(const std::string& skuId) const {
  return getReceiver(skuId).removeads & AdsHelper::RemovedWithRewarded;
}

std::string InappHelper::getSkuIdBySku(const std::string& sku) const {
  return listCurr.listWithSku.contains(sku) ? listCurr.listWithSku.at(sku)->id : sku;
}

// ---- Buying

void InappHelper::BuyPackage(const std::string& skuId, std::string where, Answer cb) {
  const PkgObject& wanted = product(skuId);
  // A refusal is answered at once with status 0 and leaves a running purchase untouched. An
  // unknown id ends here too, as product gives it no sku.
  if (IsBuying() || wanted.sku.empty()) return cb({.skuid = wanted.sku});
  buySku = wanted.sku;
  buyWhere = std::move(where);
  _callback = std::move(cb);
  Store::current().buy({wanted.sku, wanted.price}, engine::owned(this, [this](const auto& purchase) {
                         purchase ? handlePurchaseSuc(*purchase) : answer({.skuid = buySku});
                       }));
}

void InappHelper::BuySubscription(const std::string& skuId, std::string where, Answer cb) {
  BuyPackage(skuId, std::move(where), std::move(cb));
}

void InappHelper::answer(const PurchaseCallback& result) {
  // Both members are emptied before the callback runs, so it may itself call BuyPackage: IsBuying
  // is already false, and the new _callback isn't overwritten afterwards.
  buySku.clear();
  std::exchange(_callback, {})(result);
}

std::int64_t InappHelper::GetPurchaseDate(const std::string& skuId) const {
  return _handleSub.hasSub(skuId) ? _handleSub.listSubs.at(skuId).purchaseDate : 0;
}

void InappHelper::RestorePurchases() {
  std::vector<Store::Product> products;
  for (const auto& [sku, listed] : listCurr.listWithSku) products.push_back({sku, listed->price});
  Store::current().listOwned(products, engine::owned(this, &InappHelper::onOwnedPurchases));
}

void InappHelper::onOwnedPurchases(const std::vector<Store::Purchase>& owned) {
  // The check of running packs starts before the loop, since a new pack gets its first day from
  // getRewardInapp. The subscription checks wait until the loop has passed on what the store
  // reported.
  checkTime4FakeSub();
  for (const Store::Purchase& purchase : owned) handlePurchaseSuc(purchase);
  _handleSub.checkHandSub();
  _handleSub.checkHasSubContainRemoveAds();
}

std::string InappHelper::linkPolicy() {
  return PrefsBase::getString("url_policy", "");
}

std::string InappHelper::linkTermsofuse() {
  return PrefsBase::getString("url_terms", "");
}

void InappHelper::onclickPolicy() {
  GameHelper::gotoLink(linkPolicy());
}

void InappHelper::onclickTermsofuse() {
  GameHelper::gotoLink(linkTermsofuse());
}
