#pragma once

#include <vector>

#include "engine/Component.h"
#include "engine/Signal.h"
#include "records/enums/Equipment.h"
#include "records/saved/DataItem.h"

class BtnSlotItem;

// The six slots of a tank with what it wears. The layout of its own object says where they stand.
class HoldSlotsItem : public engine::Component {
  DESCRIBED(HoldSlotsItem)

  engine::Ref<BtnSlotItem> slotPf;  // the original, hidden

  engine::Signal<EItemPosition> onClickSlot;

  // Each slot shows the first of the items that belongs there.
  void InitItemEquip(const std::vector<DataItemRef>& items);

 private:
  std::vector<engine::Ref<BtnSlotItem>> btnSlotItem;
};
