/*
 * Builds a path that carries both ids, each percent-encoded for the query.
 */
#include "data/account/API_SaveNewDataUser.h"

std::string API_SaveNewDataUser::Address(const DataUser& user) {
  return "/user-info/saveNewBySocialId?userId=" + engine::percentEncode(user.userId) +
         "&socialId=" + engine::percentEncode(user.socialId);
}
