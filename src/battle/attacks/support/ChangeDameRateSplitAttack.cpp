/*
 * Overwrites the split damage rate of the listed skills once, during its own set-up. A locked
 * skill changes nothing, and entries without a skill are passed over.
 */
#include "battle/attacks/support/ChangeDameRateSplitAttack.h"

DESCRIBE(SplitBaseAttack, void, baseAttack, splitReplace)
DESCRIBE(ChangeDameRateSplitAttack, BaseAttack, splitBaseAttack)

void ChangeDameRateSplitAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                           engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  if (!isUnlock) return;
  for (const auto& [skill, split] : splitBaseAttack) {
    if (skill) skill->dameRateSplit = split;
  }
}
