/*
 * Keeps a target that is already set and searches the circle only without one. A collider that
 * belongs to no character leaves the target empty, and the unit's own position is used.
 */
#include "battle/attacks/guns/GlobeAutoAttack.h"

#include "battle/units/BaseCharacter.h"
#include "engine/physics/Physics.h"

DESCRIBE(GlobeAutoAttack, GlobleAttack)

engine::Vec2 GlobeAutoAttack::Target() {
  if (!targetAtk) {
    const auto found = engine::Physics::firstInCircle(object().position(), rangeAttack, layerDetect);
    if (found) targetAtk = found->object().getAbove<BaseCharacter>();
  }
  return (targetAtk ? targetAtk : baseCharacter)->object().position();
}
