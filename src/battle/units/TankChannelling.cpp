/*
 * Describes the tank by its base alone; it adds no fields.
 */
#include "battle/units/TankChannelling.h"

DESCRIBE(TankChannelling, BaseTank)
