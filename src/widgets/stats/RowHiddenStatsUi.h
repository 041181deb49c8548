#pragma once

#include "engine/Component.h"
#include "records/HiddenStats.h"

namespace engine {
class Image;
class Label;
}

// One effect in words; grey while the item is too common for it.
class RowHiddenStatsUi : public engine::Component {
  DESCRIBED(RowHiddenStatsUi)

  std::string prefix;
  engine::Ref<engine::Label> txtValue;
  engine::Ref<engine::Image> imgRarity;  // this and the next two only in the rows of an item
  engine::Ref<engine::Object> objLock, objActive;
  bool isGreenValue = false;  // else its numbers are white

  // An effect without a text hides the row.
  void Init(const HiddenStats& hiddenStats, std::string_view sp = {}, bool isLock = false);
};
