#pragma once

#include "widgets/tanks/HoldTankUi.h"
#include "widgets/tanks/HorizontalScroll.h"

// A plainer row of all tanks than ScrollUnitResource: a few copies of one card take turns, so every tank stands there
// in its first skin.
class ScrollUnit : public HorizontalScroll<HoldTankUi> {
  DESCRIBED(ScrollUnit)

  engine::Ref<HoldTankUi> curUnit;  // in the middle
  int SelectIdx = 0;                // the player's current tank

  void Initialize();
  // Catches up after the player's current tank may have changed.
  void ResetSelectUnit(bool isGotoObj);

 private:
  void OnSetupUnit(int index, HoldTankUi& card, engine::Vec2 position);
  void OnSelectUnit(int index, HoldTankUi& card);
};
