/*
 * Sends both ids, percent-encoded, in a GET query and has the answer delivered through the
 * callback queue.
 */
#include "data/account/API_SynchDataUser.h"

void API_SynchDataUser::RequestData(const DataUser& user, Callback cb, int timeOut) {
  GetRequest(addQueueCallback(std::move(cb)),
             ApiManager::ServerUrl("/user-info/checkSyncBySocialId?socialId=") + engine::percentEncode(user.socialId) +
                 "&userId=" + engine::percentEncode(user.userId),
             timeOut);
}
