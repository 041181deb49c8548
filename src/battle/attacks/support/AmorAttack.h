#pragma once

#include "battle/attacks/BaseAttack.h"

// Armour for life: its unit takes only a part of every hit, or more than all of it.
class AmorAttack : public BaseAttack {
  DESCRIBED(AmorAttack)

  float dmgReduce = 0.8f;

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnAutoAttack() override {}
};
