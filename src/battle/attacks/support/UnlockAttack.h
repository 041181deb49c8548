#pragma once

#include "battle/attacks/BaseAttack.h"

// Fires nothing, but brings out another skill of its unit, perhaps in the place of a third.
class UnlockAttack : public BaseAttack {
  DESCRIBED(UnlockAttack)

  bool isOffBaseOrigin = false;
  engine::Ref<BaseAttack> baseAttackOrigin;  // is put away, if it is told to
  engine::Ref<BaseAttack> baseAttackShoot;   // is brought out

  void InitUnlockAttack(bool value) override;

 private:
  static void SetActiveBaseAttack(const engine::Ref<BaseAttack>& attack, bool status);
};
