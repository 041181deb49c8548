#pragma once

#include "battle/hiddenstats/DebuffHiddenStats.h"

// Weakens the unit that was hit.
class HS_ReduceTargetDamage : public DebuffHiddenStats {
  DESCRIBED(HS_ReduceTargetDamage)

  void OnActionHiddenStats() override;

 private:
  void Apply() override;
  void Lift() override;
  std::string_view Name() const override { return "effect_reduce_damage"; }

  int share = 0;  // what this effect has taken away
};
