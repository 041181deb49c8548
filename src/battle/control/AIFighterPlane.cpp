/*
 * Drives only a FighterPlane: for another unit the cast gives null, and the step does nothing.
 */
#include "battle/control/AIFighterPlane.h"

#include "battle/units/FighterPlane.h"

DESCRIBE(AIFighterPlane, BaseController)

void AIFighterPlane::Init(BaseCharacter& unit) {
  baseCharacter = dynamic_cast<FighterPlane*>(&unit);
}

void AIFighterPlane::FixUpdateController() {
  if (baseCharacter) baseCharacter->RandomMove();
}
