/*
 * Swallows maxCount firings, then passes the next one on: with 3, every fourth opens the flame.
 */
#include "battle/attacks/strikes/ConicalSparksAttack.h"

DESCRIBE(ConicalSparksAttack, FlameBreathAttack, maxCount)

void ConicalSparksAttack::OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) {
  if (++count <= maxCount) return;
  count = 0;
  FlameBreathAttack::OnShoot(autoCalculateFireDir, infor);
}
