#pragma once

#include <vector>

#include "records/DataTypeResource.h"

namespace engine {
class Random;
}

// An amount of one thing: every price, reward, gift, drop and balance is one.
struct DataResource {
  DESCRIBED(DataResource)
  DataTypeResource type;
  int amount = 0;
  std::int16_t level = 1;  // of equipment
  std::uint8_t star = 0;
  std::int16_t lvRequire = 0;  // the military rank that equipment asks for

  // Authored, and never saved.
  std::string des;         // a free description
  std::string _icon, _bg;  // pictures that stand for the thing's own ones

  static DataResource Init(RES_type kind, std::int16_t id, int amount, std::int16_t level = 0, std::uint8_t star = 0,
                           std::int16_t lvRequire = 0);

  bool IsItem() const { return DataTypeResource::IsItem(type); }
  bool IsChar() const { return DataTypeResource::IsChar(type); }
  // Tanks and their cards are drawn alike.
  bool IsTankCard() const { return type.resType == RES_type::Char_Player || DataTypeResource::IsEvolution(type); }
};

// An amount that is drawn each time, both ends included.
struct DataResourceRdAmount : DataResource {
  DESCRIBED(DataResourceRdAmount)
  int minAmount = 0;
  int maxAmount = 0;

  int GetAmount(engine::Random& luck);  // draws, and keeps it as the amount
};

// A drawn amount that only comes with the chance `rate`, and is 0 otherwise.
struct DataResourceRdAmountWithRate : DataResource {
  DESCRIBED(DataResourceRdAmountWithRate)
  float rate = 0;  // 0 to 1
  int minAmount = 0;
  int maxAmount = 0;

  int GetAmount(engine::Random& luck);
};
