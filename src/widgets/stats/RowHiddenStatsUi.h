#pragma once

#include "engine/Component.h"
#include "records/HiddenStats.h"

namespace engine {
class Image;
class Label;
}

// One effect in words. Without a slip it is grey while the item is too common for it.
class RowHiddenStatsUi : public engine::Component {
  DESCRIBED(RowHiddenStatsUi)

  std::string prefix;
  engine::Ref<engine::Label> txtValue;
  engine::Ref<engine::Image> imgRarity;  // this and the next two only in the rows of an item
  engine::Ref<engine::Object> objLock, objActive;
  bool isGreenValue = false;  // else its numbers are white
  // What the row of an item is written on: paper when the effect works, enamel while it doesn't.
  engine::Ref<engine::Image> slip;
  std::vector<std::string> spSlip;

  // An effect without a text hides the row.
  void Init(const HiddenStats& hiddenStats, std::string_view sp = {}, bool isLock = false);
};
