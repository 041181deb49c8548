#pragma once

#include "engine/Component.h"

namespace engine {
class Label;
}
struct DataItem;

// What crafting does to an item: its highest level and its main value before and after, and what it learns.
class HoldCraftStats : public engine::Component {
  DESCRIBED(HoldCraftStats)

  engine::Ref<engine::Label> txtCurMaxLevel, txtNextMaxLevel, txtCurAttribute, txtNextAttribute;
  engine::Ref<engine::Object> holdNewAttribute;
  engine::Ref<engine::Label> txtNewAttribute;
  std::string colorNewAttribute;  // "RRGGBB", or empty for the label's own

  void initStats(const DataItem& cur, const DataItem& next);

 private:
  void ShowNewHiddenStats(const DataItem& cur, const DataItem& next);
};
