/*
 * With a `maxCount` of 2, two calls only raise the counter and the third fires.
 */
#include "battle/attacks/guns/CountToAttack.h"

DESCRIBE(CountToAttack, NormalAttack, maxCount)

void CountToAttack::OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) {
  if (count >= maxCount) return NormalAttack::OnShoot(autoCalculateFireDir, infor);
  ++count;
}
