#pragma once

#include "data/account/AccountPush.h"

// Keeps the server's copy of the account up to date.
class API_SaveDataUser : public AccountPush<API_SaveDataUser> {
 public:
  static std::string Address(const DataUser& user);
};
