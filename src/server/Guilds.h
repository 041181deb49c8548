#pragma once

#include "server/Accounts.h"
#include "server/GuildBook.h"
#include "server/Mails.h"

namespace server {

// Answers the requests about guilds. Who is a member and what he may do is decided here, whatever the game says.
class Guilds {
 public:
  Guilds(const std::filesystem::path& folder, Routes& routes, Accounts& accounts, Mails& mails);

 private:
  // Each changes `book`, which is on disk before the answer leaves.
  using Answer = std::string (Guilds::*)(const Request&);
  std::string Serve(Answer answer, const Request& request);

  std::string IndexAll(const Request& request);
  std::string Index(const Request& request);
  std::string Show(const Request& request);
  std::string Permissions(const Request& request);
  std::string Create(const Request& request);
  std::string Join(const Request& request);
  std::string CancelJoin(const Request& request);
  std::string CheckJoin(const Request& request);
  std::string Leave(const Request& request);
  std::string Update(const Request& request);
  std::string Decide(const Request& request);
  std::string Kick(const Request& request);
  std::string ChangeRole(const Request& request);

  void Welcome(const Request& request);
  std::string Joined(const Guild& guild, const Request& request);
  DataGuild RecordOf(const Guild& guild, int status = 0);
  void AddMembership(DataUser& account);

  Ledger<GuildBook> ledger;
  GuildBook book;  // the ledger's, while a request is answered
  Accounts& accounts;
  Mails& mails;
};

}
