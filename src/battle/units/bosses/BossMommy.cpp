/*
 * Describes the boss by its base alone; it adds no fields.
 */
#include "battle/units/bosses/BossMommy.h"

DESCRIBE(BossMommy, BaseEnemy)
