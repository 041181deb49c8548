#pragma once

#include "battle/attacks/BaseAttack.h"

// Fires nothing, but gives its unit effects, which act like the unit's own. A kind that the unit has already stays as
// it is.
class HiddenStatsAttack : public BaseAttack {
  DESCRIBED(HiddenStatsAttack)

  HiddenStatsList hiddenStats;

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnShoot(bool, ProjectileInfor&) override {}
  void OnAutoAttack() override {}
};
