#pragma once

#include "battle/attacks/BaseAttack.h"

// Its unit rises once from its wreck. It is never fired: the unit does all by itself.
class ReincarnationAttack : public BaseAttack {
  DESCRIBED(ReincarnationAttack)

  float timeReincarnation1 = 2;      // seconds from the death to the first sign of life,
  float timeReincarnation2 = 3.85f;  // and from there until it is back

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnShoot(bool, ProjectileInfor&) override {}
};
