#pragma once

#include "battle/attacks/BaseAttack.h"

// Fires nothing, but gives other skills of its unit new bullets.
class ChangeProjectileOrAttack : public BaseAttack {
  DESCRIBED(ChangeProjectileOrAttack)

  std::vector<engine::Ref<BaseAttack>> baseAttackOrigin;
  std::vector<engine::TemplateRef> projectileChange;  // one each; for those without, the first

  void InitUnlockAttack(bool value) override;
  virtual void ChangeProjectile();
};
