/*
 * Describes the type and adds nothing to what BaseAttack does.
 */
#include "battle/attacks/strikes/DPSAreaAttack.h"

DESCRIBE(DPSAreaAttack, BaseAttack)
