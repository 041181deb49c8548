#include "battle/effects/VFXTank.h"

#include "battle/units/BaseCharacter.h"

DESCRIBE(VFXTank, engine::Component)

void VFXTank::InitVFXTank(BaseCharacter& unit) {
  owner = &unit;
}
