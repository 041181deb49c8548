#pragma once

#include "records/tables/DB_Mail.h"
#include "server/Ledger.h"

namespace server {

// Every player's mail box. Each begins with the welcome.
class Mails {
 public:
  Mails(const std::filesystem::path& folder, Routes& routes);

  // A mail whose id the player has had already is not sent again.
  void Send(const std::string& userId, const DB_Mail& mail);
  // One of the letters in Server/Mail, in the language that the game on this device is set to: no request names
  // one. Its id is its name.
  static DB_Mail Letter(std::string_view name);

  // The server has no timer: other parts post here what has fallen due, just before the player looks.
  std::vector<std::function<void(const Request&)>> beforeListing;

 private:
  std::string List(const Request& request);

  Ledger<engine::OrderedMap<std::string, std::vector<DB_Mail>>> byUserId;  // the oldest first
};

}
