/*
 * Each shot ends the running effects before it starts them afresh.
 */
#include "battle/attacks/support/BuffDameTimeAttack.h"

DESCRIBE(BuffDameTimeAttack, HiddenStatsAttack)

void BuffDameTimeAttack::OnShoot(bool, ProjectileInfor&) {
  PlayFXChannelling();
  EndBehaviours();
  StartBehaviours();
}
