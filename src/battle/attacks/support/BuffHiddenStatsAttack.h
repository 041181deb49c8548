#pragma once

#include "battle/attacks/BaseAttack.h"

// Gives its unit effects and sets them to work at once, on the skill's own object.
class BuffHiddenStatsAttack : public BaseAttack {
  DESCRIBED(BuffHiddenStatsAttack)

  HiddenStatsList hiddenStats;

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;

  using BaseAttack::InitHiddenStats;
  void InitHiddenStats();
};
