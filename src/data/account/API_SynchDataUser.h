#pragma once

#include "framework/requests/SingleTonApi.h"
#include "records/saved/DataUser.h"

// The server's copy of the account that goes with a social id; nothing after a failure.
class API_SynchDataUser : public SingleTonApi<API_SynchDataUser, std::shared_ptr<DataUser>> {
 public:
  void RequestData(const DataUser& user, Callback cb, int timeOut);
};
