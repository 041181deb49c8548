/*
 * Describes the boss; the fields listed are all inherited ones.
 */
#include "battle/units/bosses/BossChooChoo.h"

DESCRIBE(BossChooChoo, BaseEnemy, animIdle, animMoveLeft, animMoveRight, minTimeIdle)
