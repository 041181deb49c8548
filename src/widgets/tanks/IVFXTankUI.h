#pragma once

#include <vector>

#include "records/saved/DataItem.h"

// What shows a tank's items on its figure in the menus.
class IVFXTankUI {
 public:
  virtual ~IVFXTankUI() = default;
  virtual void InitVFXTankUI(const std::vector<DataItemRef>& listItem) = 0;
};
