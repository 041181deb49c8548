/*
 * Sells products without a payment and keeps each unconsumed purchase as a date in the
 * preferences. buy() stores the product and the answer, and decide() completes them, called by the
 * panel, by buy() itself or from outside. Answers go through the main thread's queue. Until
 * consume() removes the date, listOwned() goes on reporting the purchase.
 */
#include "platform/local/LocalStore.h"

#include "engine/Files.h"
#include "engine/MainThreadQueue.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/Template.h"
#include "platform/Device.h"
#include "platform/local/StorePanel.h"

namespace engine {

namespace {

// Under this key stands the date of a purchase that has not been consumed.
std::string keyOf(const std::string& sku) {
  return "local_store_" + sku;
}

std::optional<Store::Purchase> heldPurchase(const std::string& sku) {
  const auto date = readWhole<std::int64_t>(Preferences::shared().readText(keyOf(sku), ""));
  // An absent entry reads as an empty text, which is no number, so the product counts as not held.
  if (!date) return std::nullopt;
  // Built from the stored date, the transaction's id is the same each time the purchase is listed.
  return Store::Purchase{.sku = sku, .transactionId = sku + '@' + std::to_string(*date), .date = *date, .isTest = true};
}

}

void LocalStore::buy(const Product& product, std::function<void(std::optional<Purchase>)> answer) {
  sku_ = product.sku;
  answer_ = std::move(answer);
  if (customer == Customer::Player) {
    instantiate<StorePanel>(Template::load("UI/Store"))->ask(product.price, [this](bool agrees) { decide(agrees); });
  } else if (customer != Customer::Hesitates) {
    decide(customer == Customer::Agrees);
  }
}

// The store's book lies on this device too, and what can't be written into it isn't sold.
void LocalStore::decide(bool agrees) {
  // Without a waiting purchase, or after it has been answered, a decision changes nothing.
  if (!answer_) return;
  Preferences& book = Preferences::shared();
  if (agrees) {
    book.writeText(keyOf(sku_), std::to_string(Device::current().now()));
    book.keep();
    // With the entry taken back, heldPurchase() below finds nothing and the buyer gets an empty
    // answer.
    if (!Files::flush()) book.remove(keyOf(sku_));
  }
  const auto purchase = agrees ? heldPurchase(sku_) : std::nullopt;
  MainThreadQueue::shared().post([answer = std::exchange(answer_, {}), purchase] { answer(purchase); });
}

void LocalStore::listOwned(const std::vector<Product>& products, std::function<void(std::vector<Purchase>)> answer) {
  std::vector<Purchase> owned;
  for (const Product& product : products) {
    if (const auto purchase = heldPurchase(product.sku)) owned.push_back(*purchase);
  }
  MainThreadQueue::shared().post([answer = std::move(answer), owned] { answer(owned); });
}

void LocalStore::consume(const std::string& sku) {
  Preferences::shared().remove(keyOf(sku));
}

}
