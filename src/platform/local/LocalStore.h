#pragma once

#include "platform/Store.h"

namespace engine {

// A trial store: it says that it takes no money, asks the player, and reports a test purchase.
class LocalStore : public Store {
 public:
  // All but the player need no panel. One who hesitates answers when `decide` is called.
  enum class Customer { Player, Agrees, Refuses, Hesitates };

  Customer customer = Customer::Player;

  void buy(const Product& product, std::function<void(std::optional<Purchase>)> answer) override;
  void listOwned(const std::vector<Product>& products, std::function<void(std::vector<Purchase>)> answer) override;
  void consume(const std::string& sku) override;

  // Ends the purchase that is waiting for the customer.
  void decide(bool agrees);

 private:
  std::string sku_;
  std::function<void(std::optional<Purchase>)> answer_;
};

}
