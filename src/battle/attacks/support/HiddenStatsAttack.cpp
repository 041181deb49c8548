/*
 * Hands the listed effects to the unit during set-up, provided that the skill is unlocked by then.
 */
#include "battle/attacks/support/HiddenStatsAttack.h"

DESCRIBE(HiddenStatsAttack, BaseAttack, hiddenStats)

void HiddenStatsAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                   engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  if (isUnlock) GiveToOwner(hiddenStats);
}
