/*
 * Builds the save path, percent-encoding the id for the query.
 */
#include "data/account/API_SaveDataUser.h"

std::string API_SaveDataUser::Address(const DataUser& user) {
  return "/user-info/save?userId=" + engine::percentEncode(user.userId);
}
