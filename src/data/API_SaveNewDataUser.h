#pragma once

#include "framework/SingleTonApi.h"

// Makes this device's account the one that the server keeps for the player's social id. 1: done.
class API_SaveNewDataUser : public SingleTonApi<API_SaveNewDataUser, int> {
 public:
  void RequestData(Callback cb, int timeOut);

 private:
  bool isOnWay = false;
};
