#pragma once

#include <vector>

#include "engine/Component.h"
#include "records/Const.h"
#include "records/saved/DataItem.h"

namespace engine {
class Label;
}
class HoldSlotsItem;

// What a tank wears of one set, and the set bonuses: those that it has reached stand out.
class SetItemUi : public engine::Component {
  DESCRIBED(SetItemUi)

  engine::Ref<engine::Label> txtTitle;
  engine::Ref<engine::Label> txtStatsPf;  // the original of a bonus row, hidden
  engine::Ref<engine::Object> holdStats;
  engine::Ref<HoldSlotsItem> holdSlots;
  std::string colorReached{Const::COLOR_GREEN}, colorMissing{Const::COLOR_SILVER};

  void InitSameSet(RES_type set, const std::vector<DataItemRef>& items);

 private:
  std::vector<engine::Ref<engine::Label>> listStats;
};
