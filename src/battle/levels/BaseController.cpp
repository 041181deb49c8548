/*
 * Describes BaseController as an engine component without any listed fields.
 */
#include "battle/levels/BaseController.h"

DESCRIBE(BaseController, engine::Component)
