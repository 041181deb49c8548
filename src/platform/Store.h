#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace engine {

// Where products are bought for money. Every answer comes on the main thread, on a later frame.
class Store {
 public:
  struct Product {
    std::string sku;
    std::string price;  // as the player reads it
  };
  struct Purchase {
    std::string sku, transactionId, currency;  // the same transaction whenever it is reported
    float price = 0;
    std::int64_t date = 0;  // Unix milliseconds
    bool isTest = false;    // no money was taken
  };

  static Store& current();
  static void use(std::unique_ptr<Store> store);

  virtual ~Store() = default;

  // Answers once, with nothing when the purchase was refused.
  virtual void buy(const Product& product, std::function<void(std::optional<Purchase>)> answer) = 0;
  // The store keeps a purchase until it is consumed, so one that the game missed is still there at the next start.
  virtual void listOwned(const std::vector<Product>& products, std::function<void(std::vector<Purchase>)> answer) = 0;
  virtual void consume(const std::string& sku) = 0;
};

}
