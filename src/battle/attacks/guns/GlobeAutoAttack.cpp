#include "battle/attacks/guns/GlobeAutoAttack.h"

#include "battle/units/BaseCharacter.h"
#include "engine/physics/Physics.h"

DESCRIBE(GlobeAutoAttack, GlobleAttack)

engine::Vec2 GlobeAutoAttack::Target() {
  if (!targetAtk || targetAtk->IsDeath) {
    const auto found = engine::Physics::firstInCircle(object().position(), rangeAttack, layerDetect);
    targetAtk = found ? found->object().getAbove<BaseCharacter>() : nullptr;
  }
  return (targetAtk ? targetAtk : baseCharacter)->object().position();
}
