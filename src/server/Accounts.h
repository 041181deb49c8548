#pragma once

#include "records/saved/DataUser.h"
#include "server/Ledger.h"

namespace server {

// The accounts that players have pushed, and the computer's own players, the rivals.
class Accounts {
 public:
  Accounts(const std::filesystem::path& folder, Routes& routes);

  // What others may know of a player or a rival: never his `socialId`, `deviceId` or `otherData`.
  // Nothing for one who has never pushed his account.
  std::optional<DataUser> Find(std::string_view userId);
  // What others may know of everybody, the players first.
  std::vector<DataUser> All();
  // Whether the account that he has pushed holds this gift code.
  bool HasRedeemed(std::string_view userId, std::string_view code);
  // From the weakest to the strongest.
  const std::vector<DataUser>& Rivals();

  // Called with the copy that a player is to get back. Other parts of the server correct what they know better.
  std::function<void(DataUser&)> beforeSync;

  struct Book {
    DESCRIBED(Book)
    engine::OrderedMap<std::string, DataUser> byUserId;
    engine::OrderedMap<std::string, std::string> userIdBySocialId;
  };

 private:
  enum class Binding { OnlyIfFree, Anew };
  std::string Save(const Request& request, Binding binding);
  std::string CheckSync(const Request& request);

  Ledger<Book> book;
  std::vector<DataUser> rivals;
};

}
