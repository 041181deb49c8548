/*
 * Points the focus at the current target before each shot, then has the focus raise the laser's
 * tick damage whenever that is worked out.
 */
#include "battle/attacks/strikes/LaserToOneTargetAttack.h"

#include "engine/Numbers.h"

DESCRIBE(LaserToOneTargetAttack, LaserAttack, hiddenStats)

void LaserToOneTargetAttack::OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) {
  focus.AimAt(targetAtk, hiddenStats);
  LaserAttack::OnShoot(autoCalculateFireDir, infor);
}

int LaserToOneTargetAttack::GetDamageLaser(const ProjectileInfor& infor) const {
  return engine::toInt(focus.Raised(TickDamage(infor), hiddenStats));
}
