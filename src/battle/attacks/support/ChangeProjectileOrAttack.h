#pragma once

#include "battle/attacks/BaseAttack.h"

// Fires nothing, but gives other skills of its unit new bullets.
class ChangeProjectileOrAttack : public BaseAttack {
  DESCRIBED(ChangeProjectileOrAttack)

  std::vector<engine::Ref<BaseAttack>> baseAttackOrigin;
  // The new bullet of each skill; skills beyond the list get the first.
  std::vector<engine::TemplateRef> projectileChange;

  void InitUnlockAttack(bool value) override;
  virtual void ChangeProjectile();
};
