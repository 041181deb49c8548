/*
 * Describes the marker by its base alone, since it has no fields.
 */
#include "battle/units/Summoned.h"

DESCRIBE(Summoned, engine::Component)
