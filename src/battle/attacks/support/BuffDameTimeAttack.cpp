#include "battle/attacks/support/BuffDameTimeAttack.h"

DESCRIBE(BuffDameTimeAttack, HiddenStatsAttack)

// The effects stay with the skill. Given to the unit, they would act at its set-up, with no order given.
void BuffDameTimeAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                    engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  for (const HiddenStatsRef& effect : hiddenStats) dicHidden[effect->hiddenType] = {effect};
}

void BuffDameTimeAttack::OnShoot(bool, ProjectileInfor&) {
  PlayFXChannelling();
  EndBehaviours();
  StartBehaviours();
}
