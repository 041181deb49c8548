/*
 * Adds no behaviour; the set-up comes from HiddenStatsAttack.
 */
#include "battle/attacks/support/ReflectDameAttack.h"

DESCRIBE(ReflectDameAttack, HiddenStatsAttack)
