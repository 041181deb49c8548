#pragma once

#include "battle/attacks/BaseAttack.h"

// A skill that calls units into the battle. They fight on its unit's side with brains of their own, and live on when
// that unit is gone.
class SummonAttack : public BaseAttack {
  DESCRIBED(SummonAttack)

  float hpRate = 0.25f;  // the part of its unit's health that each has

 protected:
  engine::Ref<BaseCharacter> Summon(const engine::TemplateRef& original, engine::Vec2 place, float damageRate) const;
};
