#pragma once

#include "battle/attacks/BaseAttack.h"
#include "battle/attacks/Focus.h"

// A quiet gun that bears a grudge: each volley at the same target does more than the last.
class DamageToOneTargetAttack : public BaseAttack {
  DESCRIBED(DamageToOneTargetAttack)

  HiddenStats hiddenStats;  // `amount` more each time, up to `maxAmount`

  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;

 private:
  Focus focus;
};
