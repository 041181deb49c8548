#pragma once

#include "records/DataTypeResource.h"

// One item that the player owns. No two have the same id.
struct DataItem {
  DESCRIBED(DataItem)
  DataTypeResource type;
  int id = 0;
  std::int16_t level = 0;
  std::uint8_t star = 0;
  std::int16_t lvRequire = 0;  // the lowest military rank that may wear it
};
using DataItemRef = std::shared_ptr<DataItem>;
