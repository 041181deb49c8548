/*
 * Hands the listed effects to the unit and starts them, after the base set-up is done; a locked
 * skill gives nothing.
 */
#include "battle/attacks/support/BuffHiddenStatsAttack.h"

DESCRIBE(BuffHiddenStatsAttack, BaseAttack, hiddenStats)

void BuffHiddenStatsAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                       engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  InitHiddenStats();
}

void BuffHiddenStatsAttack::InitHiddenStats() {
  if (!isUnlock) return;
  GiveToOwner(hiddenStats);
  StartBehaviours();
}
