#pragma once

#include "battle/hiddenstats/SelfStartingHiddenStats.h"

// Changes nothing: its unit wears the visual, for a time or for good.
class HS_EffectAttack : public SelfStartingHiddenStats {
  DESCRIBED(HS_EffectAttack)
};
