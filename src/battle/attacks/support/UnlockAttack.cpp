/*
 * Switches the objects of two skills along with its own unlock state. Locking puts baseAttackShoot
 * away but does not bring baseAttackOrigin back.
 */
#include "battle/attacks/support/UnlockAttack.h"

DESCRIBE(UnlockAttack, BaseAttack, isOffBaseOrigin, baseAttackOrigin, baseAttackShoot)

void UnlockAttack::InitUnlockAttack(bool value) {
  isUnlock = value;
  SetActiveBaseAttack(baseAttackShoot, value);
  if (value && isOffBaseOrigin) SetActiveBaseAttack(baseAttackOrigin, false);
}

void UnlockAttack::SetActiveBaseAttack(const engine::Ref<BaseAttack>& attack, bool status) {
  if (attack) attack->object().setActive(status);
}
