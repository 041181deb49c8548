#pragma once

#include "records/DataResource.h"

// A mail as the server sends it. Its texts are shown as they stand: they are neither keys nor markup. Those of a mail
// that the game itself writes are keys, so that it is read in the language that the player has then.
struct DB_Mail {
  DESCRIBED(DB_Mail)
  std::string id;
  std::int16_t idIconLeft = 0;
  std::string desLeft;  // on its button in the list
  std::string title;
  std::string des;
  std::vector<DataResource> gifts;
};

// A code that can be redeemed once for each account.
struct DB_GiftCode {
  DESCRIBED(DB_GiftCode)
  std::string code;
  std::vector<DataResource> gifts;
};
