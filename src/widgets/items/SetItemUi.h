#pragma once

#include <vector>

#include "engine/Component.h"
#include "records/saved/DataItem.h"

namespace engine {
class Label;
}
class HoldSlotsItem;

// What a tank wears of one set, and the set bonuses: green those that it has reached, grey the others.
class SetItemUi : public engine::Component {
  DESCRIBED(SetItemUi)

  engine::Ref<engine::Label> txtTitle;
  engine::Ref<engine::Label> txtStatsPf;  // the original of a bonus row, hidden
  engine::Ref<engine::Object> holdStats;
  engine::Ref<HoldSlotsItem> holdSlots;

  void InitSameSet(RES_type set, const std::vector<DataItemRef>& items);

 private:
  std::vector<engine::Ref<engine::Label>> listStats;
};
