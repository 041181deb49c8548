#pragma once

#include "server/Request.h"

namespace server {

class Accounts;

// The codes in Server/GiftCodes. One is used up once the player's pushed account holds it, and with it its gifts.
// Until then it is confirmed again, because the first answer may never have reached him.
class GiftCodes {
 public:
  GiftCodes(Routes& routes, Accounts& accounts);

 private:
  std::string Verify(const Request& request);

  Accounts& accounts;
};

}
