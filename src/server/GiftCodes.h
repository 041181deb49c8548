#pragma once

#include "server/Ledger.h"

namespace server {

// The codes in Server/GiftCodes, and who has redeemed which.
class GiftCodes {
 public:
  GiftCodes(const std::filesystem::path& folder, Routes& routes);

 private:
  std::string Verify(const Request& request);

  Ledger<engine::OrderedMap<std::string, std::vector<std::string>>> redeemedByUserId;
};

}
