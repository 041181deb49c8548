/*
 * Registers an effect that relies wholly on what SelfStartingHiddenStats does.
 */
#include "battle/hiddenstats/HS_EffectAttack.h"

DESCRIBE(HS_EffectAttack, SelfStartingHiddenStats)
