#pragma once

#include "battle/attacks/support/HiddenStatsAttack.h"

// Throws damage back at who did it. That is the work of the effect that it gives its unit.
class ReflectDameAttack : public HiddenStatsAttack {
  DESCRIBED(ReflectDameAttack)
};
