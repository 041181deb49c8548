/*
 * Ties the inherited shield to health instead of time: each health change compares the share left
 * with percentHPEnable, and the empty onStep leaves out the countdown.
 */
#include "battle/attacks/support/ShieldAutoAttackWithHealth.h"

DESCRIBE(ShieldAutoAttackWithHealth, ShieldAutoAttack, percentHPEnable)

void ShieldAutoAttackWithHealth::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                            engine::LayerMask targets) {
  ShieldAutoAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  WatchHealth();
}

void ShieldAutoAttackWithHealth::CheckHPToShield() {
  if (isUnlock && HealthShare() < percentHPEnable) ActiveShield();
}

void ShieldAutoAttackWithHealth::ActiveShield() {
  // Health may change many times below the limit; the flag keeps later calls from starting the
  // growth again until DeatctiveShield clears it.
  if (!std::exchange(isActiveShield, true)) ShieldAutoAttack::ActiveShield();
}

void ShieldAutoAttackWithHealth::DeatctiveShield() {
  ShieldAutoAttack::DeatctiveShield();
  isActiveShield = false;
}
