/*
 * Holds the engine's description of the base that the controllers share, whose hooks do nothing
 * until overridden.
 */
#include "battle/control/BaseController.h"

DESCRIBE(BaseController, engine::Component)
