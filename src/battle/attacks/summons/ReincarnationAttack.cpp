/*
 * Hands both times to the unit before starting the unit's own set-up for its return; a locked
 * skill does nothing.
 */
#include "battle/attacks/summons/ReincarnationAttack.h"

#include "battle/units/BaseCharacter.h"

DESCRIBE(ReincarnationAttack, BaseAttack, timeReincarnation1, timeReincarnation2)

void ReincarnationAttack::InitAttack(BaseCharacter& owner, int, float, int, engine::LayerMask) {
  if (!isUnlock) return;
  owner.timeReincarnation1 = timeReincarnation1;
  owner.timeReincarnation2 = timeReincarnation2;
  owner.InitReincarnation();
}
