/*
 * Posts the account as JSON, one save at a time; isOnWay turns further calls away with 0.
 */
#include "data/API_SaveDataUser.h"

#include <nlohmann/json.hpp>

#include "data/DataManager.h"

void API_SaveDataUser::RequestData(Callback cb, int timeOut) {
  if (isOnWay) return cb(0);
  const DataUser user = DataManager::Instance()->GetAllDataToPushServer();
  isOnWay = true;
  const auto answered = [this, cb = std::move(cb)](int answer) {
    // Cleared before the callback runs, so that it may start the next save.
    isOnWay = false;
    cb(answer);
  };
  PostRequest(addQueueCallback(answered),
              ApiManager::ServerUrl("/user-info/save?userId=") + engine::percentEncode(user.userId),
              engine::HttpBody::json(engine::writeJson(engine::toJson(user))), timeOut);
}
