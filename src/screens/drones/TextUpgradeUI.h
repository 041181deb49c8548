#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {
class Label;
}
struct DB_Drone;

// A value of a drone at one level and at the next, or alone where it doesn't grow any more. Each label is optional.
class TextUpgradeUI : public engine::Component {
  DESCRIBED(TextUpgradeUI)

  engine::Ref<engine::Label> txDetail;  // the line of the damage has a fixed name in its place
  engine::Ref<engine::Label> txCur, txMax;
  engine::Ref<engine::Label> txUp;  // stands in txCur, and is hidden with it

  void Init(const std::string& detail, const std::string& strCur, bool isMaxLevel, const std::string& strUp);
};

// All values of a drone, from one level to another: its damage, then its hidden stats.
class HoldDroneStats : public engine::Component {
  DESCRIBED(HoldDroneStats)

  engine::Ref<TextUpgradeUI> txATK;
  engine::Ref<TextUpgradeUI> pfTxUp;  // the original, hidden

  void SetUpText(const DB_Drone& drone, int level, int nextLevel);

 private:
  void SetUpTextATK(const DB_Drone& drone, int level, int nextLevel);
  void SpawnTxUp(const DB_Drone& drone, int level, int nextLevel);

  std::vector<engine::Ref<TextUpgradeUI>> listTxUp;
};
