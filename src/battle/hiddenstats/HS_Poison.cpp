/*
 * Starts one poison routine at a time: isActive makes CheckActive refuse further hits until the
 * routine has run out or been stopped.
 */
#include "battle/hiddenstats/HS_Poison.h"

#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"
#include "engine/Time.h"

DESCRIBE(HS_Poison, BaseHiddenStats)

void HS_Poison::OnActionHiddenStats() {
  if (!CheckActive()) return;
  isActive = isPlayVFX = true;
  const auto damageInit = static_cast<float>(owner->stats->damage);
  // The damage of a bite is fixed here, so later changes to the unit's damage don't alter a
  // running poison.
  corIE_Poison = start(IE_Poison(engine::toInt(hiddenStats->amount * damageInit)));
}

void HS_Poison::OnEndHiddenStats() {
  corIE_Poison.stop();
  isActive = isPlayVFX = false;
}

engine::Routine HS_Poison::IE_Poison(int damage) {
  // The first bite comes at once: a tick of 1 and a length of 3 bite at 0, 1 and 2 seconds.
  const float tick = hiddenStats->coolDown, length = hiddenStats->durationUse;
  // Without a pause it bites in every frame, and must still come to an end.
  for (float countTime = 0; countTime < length && !owner->IsDeath;
       countTime += tick > 0 ? tick : engine::Time::frame()) {
    SpawnText("effect_poison");
    owner->TakeDamage(damage, {}, 0, true);
    co_await engine::Seconds(tick);
  }
  // Lets the next hit poison the unit again.
  isActive = isPlayVFX = false;
}
