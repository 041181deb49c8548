#pragma once

#include "records/saved/DataCommander.h"
#include "server/Ledger.h"

namespace server {

class Accounts;
class Mails;

// The commander mode: everybody's elo and battles, the ranking, and a tournament for every week.
class Tournament {
 public:
  Tournament(const std::filesystem::path& folder, Routes& routes, Accounts& accounts, Mails& mails);

  struct Commander {
    DESCRIBED(Commander)
    int elo = 0;
    std::vector<BattleLog> logs;  // the newest first
    std::int64_t nextAttack = 0;  // when a rival comes; 0: none will
    bool wasAttacked = false;
    std::int64_t unpaidWeek = 0;  // the end of the tournament in which he has fought; 0: none
    bool wasPaid = false;
  };
  struct Book {
    DESCRIBED(Book)
    int lastLogId = 0;
    engine::OrderedMap<std::string, Commander> byUserId;
  };

 private:
  std::string SaveBattle(const Request& request);
  std::vector<BattleLog> LogsOf(const std::string& userId);
  std::vector<DataUser> Ranking();
  std::optional<DataUser> Find(const std::string& userId);
  int EloOf(const std::string& userId, int otherwise);
  // What has fallen due for the one who asks: the attack of a rival, and the reward of a week that is over.
  void Settle(const Request& request);
  void SendRival(const std::string& userId);
  void PayWeek(const Request& request);

  Ledger<Book> book;
  Accounts& accounts;
  Mails& mails;
};

}
