#pragma once

#include "data/account/AccountPush.h"

// Makes this device's account the one that the server keeps for the player's social id.
class API_SaveNewDataUser : public AccountPush<API_SaveNewDataUser> {
 public:
  static std::string Address(const DataUser& user);
};
