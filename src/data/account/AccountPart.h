#pragma once

#include <vector>

struct DataOther;

// What a manager adds to the account when it goes to the server; ListenToSync brings it back. It names itself once, in
// the manager's source file. An error in it stops the push: the server's copy must be whole.
//
//   const AccountPart Mails([](DataOther& account) { account.mails = MailManager::Instance()->listDataMail; });
class AccountPart {
 public:
  using Fill = void (*)(DataOther& account);

  explicit AccountPart(Fill fill) { All().push_back(fill); }

  static std::vector<Fill>& All() {
    static std::vector<Fill> parts;
    return parts;
  }
};
