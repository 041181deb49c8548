#pragma once

#include "framework/SingleTonApi.h"

// Sends the whole account to the server. 1: it was taken; 0: it wasn't, or the last one is still on its way.
class API_SaveDataUser : public SingleTonApi<API_SaveDataUser, int> {
 public:
  void RequestData(Callback cb, int timeOut);

 private:
  bool isOnWay = false;
};
