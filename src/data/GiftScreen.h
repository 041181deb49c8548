#pragma once

#include "records/DataResource.h"
#include "records/saved/DataUnit.h"

// What the hub asks of the reward screen.
class GiftScreen {
 public:
  virtual ~GiftScreen() = default;
  virtual void ShowGift(ETypeReceiveGiftt type, std::vector<DataResource> gifts, std::vector<DataUnitRef> newTanks,
                        bool isPlaySound = true) = 0;
};
