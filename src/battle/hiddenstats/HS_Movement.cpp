/*
 * Handles hits that hinder movement. A hit has to pass the chance and then either meets a cleanse,
 * which only shows a text, or goes on to Strike, which calls Apply. The fixed step watches for a
 * cleanse that begins later and releases the effect early.
 */
#include "battle/hiddenstats/HS_Movement.h"

#include "battle/units/BaseCharacter.h"

DESCRIBE(HS_Movement, DebuffHiddenStats)

using enum EHiddenSkill;

void HS_Movement::OnActionHiddenStats() {
  if (owner->DicMove == 0 || !OnRate()) return;
  owner->IsCleanse ? SpawnText("effect_immunity") : Strike();
}

void HS_Movement::FixedUpdateHiddenStats() {
  if (!owner) return;
  if (owner->IsDeath) isPlayVFX = false;
  // Only the step in which the cleanse begins gets past the next check; otherwise the text would
  // appear in every step.
  const bool wasCleansing = std::exchange(isCleanse, owner->IsCleanse);
  if (!isCleanse || wasCleansing) return;
  SpawnText("effect_cleanse");
  Release();
}

void HS_Movement::Apply() {
  const EHiddenSkill kind = hiddenStats->hiddenType;
  if (kind == RootEnemyrate) {
    owner->isRoot.Hold(true);
  } else if (kind == StunEnemyrate) {
    owner->isStun.Hold(true);
    owner->OnAnimStun();
  } else if (kind == SlowEnemy) {
    const float base = owner->baseSlowPercent, amount = hiddenStats->amount;
    owner->isSlow.Hold(true);
    // Starts from the base value, so slows don't multiply: with a base of 0.5 and an amount of
    // 0.2, a share gives 0.4 and a flat amount 0.3.
    owner->slowedPercent = hiddenStats->isPercent ? base * (1 - amount) : base - amount;
  }
  owner->RefreshSlowPercent();
}

std::string_view HS_Movement::Name() const {
  const EHiddenSkill kind = hiddenStats->hiddenType;
  return kind == RootEnemyrate ? "effect_root" : kind == StunEnemyrate ? "effect_stun" : "effect_slow";
}

void HS_Movement::Lift() {
  const EHiddenSkill kind = hiddenStats->hiddenType;
  if (kind == RootEnemyrate) owner->isRoot.Hold(false);
  if (kind == SlowEnemy) owner->isSlow.Hold(false);
  if (kind == StunEnemyrate) {
    owner->isStun.Hold(false);
    // The unit goes idle only if nothing else still keeps it stunned.
    if (!owner->isStun) owner->OnIdle();
  }
  owner->RefreshSlowPercent();
}
