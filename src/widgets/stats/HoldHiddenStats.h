#pragma once

#include <vector>

#include "engine/Component.h"
#include "records/HiddenStats.h"

class RowHiddenStatsUi;

// Effects with a condition, one to a row.
class HoldHiddenStats : public engine::Component {
  DESCRIBED(HoldHiddenStats)

  engine::Ref<RowHiddenStatsUi> rowStatsUiPf;  // the original, hidden
  engine::Ref<engine::Object> holdRow;

  // What an item of this rarity has, and in grey what a rarer one would have.
  void Init(const std::vector<GroupHiddenStatsItem>& hiddenStats, ERarity rarity);
  void Init(const HiddenStatsList& hiddenStats);

 private:
  std::vector<engine::Ref<RowHiddenStatsUi>> listRow;
};
