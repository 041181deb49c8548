/*
 * Raises the inherited shield during set-up and breaks it when health drops below a limit; the
 * empty onStep keeps it from running out by time.
 */
#include "battle/attacks/support/ShieldVirtualAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/drawing/Particles.h"
#include "engine/Numbers.h"

DESCRIBE(ShieldVirtualAttack, ShieldAutoAttack, ptcShieldBreak, valueBreak)

void ShieldVirtualAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                     engine::LayerMask targets) {
  ShieldAutoAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  if (hiddenStatsInAttack.empty()) return;
  isBreakShield = false;
  ActiveShield();
  WatchHealth();
}

void ShieldVirtualAttack::CheckShield() {
  // With 1000 health and valueBreak 0.7 the limit is 700: 700 holds, 699 breaks.
  const int breaksBelow = engine::toInt(valueBreak * static_cast<float>(baseCharacter->stats->health));
  if (!isBreakShield && baseCharacter->CurrentHealth() < breaksBelow) BreakShield();
}

void ShieldVirtualAttack::BreakShield() {
  // Is set first, so that a health change during the calls below cannot break the shield again.
  isBreakShield = true;
  battlefield::play(ptcShieldBreak);
  baseCharacter->OnAutoSkill(index);
  DeatctiveShield();
}
