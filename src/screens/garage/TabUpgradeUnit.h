#pragma once

#include "engine/animation/Tween.h"
#include "screens/garage/TabUnit.h"

namespace engine {
class Button;
class Label;
}
class HoldGrowUnit;
class HoldSkillsUnit;
class HoldUnlockUnit;
class VisualResUI;

// The first page: what the tank can do, and its next step. Behind it lie all its values.
class TabUpgradeUnit : public TabUnit {
  DESCRIBED(TabUpgradeUnit)

  engine::Ref<engine::Object> objMain;
  engine::Ref<TabUnit> tabAllStats;
  engine::Ref<engine::Button> btnInfor1, btnInfor2;  // to all values, and back

  engine::Ref<engine::Label> txtHp, txtAtk, txtArmor;
  engine::Ref<engine::Label> txtEvoCount;  // cards held, and those that the next evolution takes, if one is to come
  engine::Ref<VisualResUI> visualIconFill;
  engine::Ref<HoldSkillsUnit> holdSkills;
  engine::Ref<HoldGrowUnit> holdGrow;      // for the player's own tanks
  engine::Ref<HoldUnlockUnit> holdUnlock;  // for all others

  void Open(const ShownUnit& shown) override;
  bool Waits(const ShownUnit& shown) const override;
  void onCreated() override;
  void CloseAllValues() { curTabUpgrade = 0; }  // from the next Open on

 private:
  void ShowSubTab(int index);
  void ShowCards();
  void ShowStats();

  ShownUnit shown;
  Stats seen;                              // the numbers on the page
  std::optional<DataTypeResource> seenOf;  // the tank that those numbers belong to
  int curTabUpgrade = 0;
  engine::Tween statsRun;
};
