#pragma once

#include "records/DataResource.h"

namespace engine {
class Random;
}

// One prize on a wheel.
struct WheelPiece {
  DESCRIBED(WheelPiece)
  float Chance = 100;  // its weight on a special wheel; on the normal one the two highest come last in a round
  RES_type resType = RES_type::Gold;
  std::int16_t id = 0;
  std::int16_t level = 1;
  std::uint8_t star = 0;
  std::string icon, bg;  // without an icon, that of the resource
  int minAmount = 1;
  int maxAmount = 1;

  int GetAmount(engine::Random& luck) const;           // drawn anew each time
  DataResource GetReward(engine::Random& luck) const;  // with such an amount
};

struct DB_SpinSO {
  DESCRIBED(DB_SpinSO)
  std::vector<WheelPiece> data;  // clockwise from the top
};

// Spin tickets on offer: for a rewarded ad a few times a day, then at a price.
struct DataPackNormalSpinTicket {
  DESCRIBED(DataPackNormalSpinTicket)
  std::string icon;  // beside the price
  DataTypeResource typeValue;
  int limitAdsDaily = 0;
  int value = 0;
  DataTypeResource typePrice;
  int price = 0;
};

struct DB_SpinPackNormalSO {
  DESCRIBED(DB_SpinPackNormalSO)
  std::vector<DataPackNormalSpinTicket> data;  // an offer's place is its id
};
