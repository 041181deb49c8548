#pragma once

#include "battle/hiddenstats/BaseHiddenStats.h"

// Hurts the unit that was hit again and again, by a share of that unit's own damage. A poisoned unit can't be poisoned.
class HS_Poison : public BaseHiddenStats {
  DESCRIBED(HS_Poison)

  void OnActionHiddenStats() override;
  void OnEndHiddenStats() override;

 private:
  engine::Routine IE_Poison(int damage);

  engine::RoutineHandle corIE_Poison;
};
