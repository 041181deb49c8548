/*
 * Raises health at once and remembers the value before it, so that a raise for a time can be
 * undone.
 */
#include "battle/hiddenstats/HS_IncreaseHP.h"

#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"

DESCRIBE(HS_IncreaseHP, SelfStartingHiddenStats, TypeIncrease, TypeHp)

void HS_IncreaseHP::Change() {
  // Read before SetHealth, because the healing shown and Undo both measure from it.
  baseCurrentHp = owner->CurrentHealth();
  const int health = engine::toInt(ValueHpWithType(TypeHp));
  maxShare = TypeIncrease != 0 ? health : 0;
  owner->stats->health += maxShare;
  owner->SetHealth(health);
  owner->ShowHealed(owner->CurrentHealth() - baseCurrentHp);
}

void HS_IncreaseHP::Undo() {
  owner->stats->health -= maxShare;
  if (owner->IsDeath) return;
  if (TypeIncrease != 0) {
    owner->SetHealth(owner->CurrentHealth());
  } else if (hiddenStats->durationUse > 0 && baseCurrentHp < owner->CurrentHealth()) {
    // If 40 was raised to 70 and damage left 50, it goes back to 40; had damage left 30, it would
    // stay at 30.
    owner->SetHealth(baseCurrentHp);
  }
}
