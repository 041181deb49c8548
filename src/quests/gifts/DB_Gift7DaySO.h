#pragma once

#include "records/DataResource.h"

struct GroupGift {
  DESCRIBED(GroupGift)
  std::vector<DataResource> data;
};

// One gift a day, taken in order.
struct DB_Gift7DaySO {
  DESCRIBED(DB_Gift7DaySO)
  std::vector<GroupGift> giftDay;
};
