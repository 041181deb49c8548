#pragma once

#include "battle/attacks/BaseAttack.h"
#include "battle/attacks/Focus.h"

// A gun that bears a grudge: each volley at the same target does more than the last. It has no flash and no sound,
// unless an event of its animation calls `PlayFXFire`.
class DamageToOneTargetAttack : public BaseAttack {
  DESCRIBED(DamageToOneTargetAttack)

  HiddenStats hiddenStats;  // `amount` more each time, up to `maxAmount`

  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;

 private:
  float GetDamage(const ProjectileInfor& infor) const;  // of one bullet

  Focus focus;
};
