#pragma once

#include "data/DataManager.h"
#include "framework/requests/SingleTonApi.h"

// The player can save his account only so often, in milliseconds.
constexpr std::int64_t TIMESPAN_SAVE_DATAUSER = 900'000;

// Sends the whole account to the address that the request names, one push at a time. The answer is 1 when the server
// took it, and 0 when it didn't or the last push is still on its way.
template <class Request>
class AccountPush : public SingleTonApi<Request, int> {
 public:
  void RequestData(typename SingleTonApi<Request, int>::Callback cb, int timeOut) {
    if (isOnWay) return cb(0);
    const DataUser user = DataManager::Instance()->GetAllDataToPushServer();
    isOnWay = true;
    const auto answered = [this, cb = std::move(cb)](int answer) {
      isOnWay = false;
      cb(answer);
    };
    RequestData(user, answered, timeOut);
  }

  // Any account, whatever else is on its way.
  void RequestData(const DataUser& user, typename SingleTonApi<Request, int>::Callback cb, int timeOut) {
    this->PostRequest(this->addQueueCallback(std::move(cb)), ApiManager::ServerUrl(Request::Address(user)),
                      engine::HttpBody::json(engine::toJsonText(user)), timeOut);
  }

 private:
  bool isOnWay = false;
};
