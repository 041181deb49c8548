#pragma once

#include <vector>

#include "screens/garage/TabUnit.h"

namespace engine {
class Label;
}
class HoldHiddenStats;
class RowStatsUi;
class SetItemUi;

// All values of a tank, and what the player has earned for all his tanks.
class TabStatsUnit : public TabUnit {
  DESCRIBED(TabStatsUnit)

  engine::Ref<RowStatsUi> rowStatsPf;  // the original, hidden
  engine::Ref<engine::Object> holdStats;
  engine::Ref<SetItemUi> setItemPf;  // the original, hidden
  engine::Ref<engine::Object> holdSets;
  engine::Ref<HoldHiddenStats> statsSkillTree;
  engine::Ref<engine::Object> objVip;
  engine::Ref<engine::Label> txtVip, txtVipDame, txtVipHp;

  void Open(const ShownUnit& shown) override;

 private:
  void ShowSets(const DataUnit& unit);
  void ShowVip();

  std::vector<engine::Ref<RowStatsUi>> listStats;
  std::vector<engine::Ref<SetItemUi>> listSet;
};
