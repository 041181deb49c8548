/*
 * Lowers the damage of a unit that was hit, once the chance allows it, and gives back the same
 * number of points when it is lifted.
 */
#include "battle/hiddenstats/HS_ReduceTargetDamage.h"

#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"

DESCRIBE(HS_ReduceTargetDamage, DebuffHiddenStats)

void HS_ReduceTargetDamage::OnActionHiddenStats() {
  if (hiddenStats->hiddenType == EHiddenSkill::ReduceTargetDamage && OnRate()) Strike();
}

void HS_ReduceTargetDamage::Apply() {
  int& damage = owner->stats->damage;
  const float amount = hiddenStats->amount, full = static_cast<float>(damage);
  // Taken after the floor at 0: 10 damage less a flat 15 gives a share of 10, not 15, so Lift
  // restores 10.
  share = damage - std::max(0, engine::toInt(hiddenStats->isPercent ? (1 - amount) * full : full - amount));
  damage -= share;
}

void HS_ReduceTargetDamage::Lift() {
  owner->stats->damage += share;
}
