#pragma once

#include "battle/hiddenstats/BaseHiddenStats.h"

// The chance to finish an enemy at once rides on the shots, and the damage formulas read it there.
class HS_KillImmediatly : public BaseHiddenStats {
  DESCRIBED(HS_KillImmediatly)
};
