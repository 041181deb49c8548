/*
 * Sets the unit's damage factor once, at set-up; a locked skill leaves it alone and skips the base
 * set-up too.
 */
#include "battle/attacks/support/AmorAttack.h"

#include "battle/units/BaseCharacter.h"

DESCRIBE(AmorAttack, BaseAttack, dmgReduce)

void AmorAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer, engine::LayerMask targets) {
  if (!isUnlock) return;
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  owner.DmgReduce = dmgReduce;
}
