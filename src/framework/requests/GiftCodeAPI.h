#pragma once

#include "framework/requests/SingleTonApi.h"

struct GiftCodeRewardOb {
  DESCRIBED(GiftCodeRewardOb)
  int amount = 0;
  int type = 0;
};

struct GiftCodeOb {
  DESCRIBED(GiftCodeOb)
  std::string message;
  std::vector<GiftCodeRewardOb> rewards;
  int status = 0;
};

// Gift codes of the event-log server. That server has no address for them, so every check answers with an empty record.
// The codes that players type are the game server's.
class GiftCodeAPI : public SingleTonApi<GiftCodeAPI, GiftCodeOb> {
 public:
  void check(const std::string& code, Callback cb);
};
