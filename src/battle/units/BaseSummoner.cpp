/*
 * Registers a tank type that adds no behaviour to BaseTank.
 */
#include "battle/units/BaseSummoner.h"

DESCRIBE(BaseSummoner, BaseTank)
