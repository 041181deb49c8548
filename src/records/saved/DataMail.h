#pragma once

#include "engine/Describe.h"

// What the player has done with one mail.
struct DataMail {
  DESCRIBED(DataMail)
  std::string id;
  bool isClaim = false;
  bool isRead = false;
};

// The gift codes that the player has used.
struct DataGiftCode {
  DESCRIBED(DataGiftCode)
  std::vector<std::string> listGiftCodeReceive;

  void AddGiftCodeReceive(const std::string& code) { listGiftCodeReceive.push_back(code); }
  bool HasRecceiveGiftCode(const std::string& code) const { return std::ranges::count(listGiftCodeReceive, code) > 0; }
};
