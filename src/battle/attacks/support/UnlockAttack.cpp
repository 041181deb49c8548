#include "battle/attacks/support/UnlockAttack.h"

DESCRIBE(UnlockAttack, BaseAttack, isOffBaseOrigin, baseAttackOrigin, baseAttackShoot)

void UnlockAttack::InitUnlockAttack(bool value) {
  isUnlock = value;
  if (baseAttackShoot) baseAttackShoot->object().setActive(value);
  if (value && isOffBaseOrigin && baseAttackOrigin) baseAttackOrigin->object().hide();
}
