#pragma once

#include "battle/attacks/Focus.h"
#include "battle/attacks/strikes/LaserAttack.h"

// A beam that burns harder each time it is fired at the same target.
class LaserToOneTargetAttack : public LaserAttack {
  DESCRIBED(LaserToOneTargetAttack)

  HiddenStats hiddenStats;  // `amount` more each time, up to `maxAmount`

  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;
  int GetDamageLaser(const ProjectileInfor& infor) const override;

 private:
  Focus focus;
};
