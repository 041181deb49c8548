/*
 * Heals its unit in a routine that waits a second before each tick and stops when the unit is
 * dead. Phases are framed by Begin and Finish, and a pause separates them if the record allows
 * more than one.
 */
#include "battle/hiddenstats/HS_Heal.h"

#include "battle/units/BarCharacter.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"

DESCRIBE(HS_Heal, SelfStartingHiddenStats)

engine::Routine HS_Heal::Run() {
  const float duration = hiddenStats->durationUse;
  do {
    Begin();
    for (int currentTickCount = 1;; ++currentTickCount) {
      co_await engine::Seconds(1);
      if (owner->IsDeath) co_return;
      if (duration == 0) {
        isPlayVFX = false;  // the numbers show it; a visual would be there for ever
      } else if (currentTickCount > engine::toInt(duration)) {
        // With a duration of 3, ticks 1 to 3 heal and the fourth ends the phase, so it lasts 4
        // seconds.
        break;
      }
      Heal();
    }
    Finish();
    // Another phase needs a coolDown longer than the duration, though the wait below then runs for
    // all of it.
    if (hiddenStats->coolDown < 0 || hiddenStats->coolDown <= duration) co_return;
    co_await engine::Seconds(hiddenStats->coolDown);
  } while (++currentCount < hiddenStats->times);
}

void HS_Heal::Heal() {
  const int most = owner->stats->health;
  const auto missing = static_cast<float>(most - owner->CurrentHealth());
  // The share is of the missing health, so it shrinks as the unit recovers: at 40 of 100 and 0.5
  // it heals 30, then 15.
  const int healed = engine::toInt(hiddenStats->isPercent ? hiddenStats->amount * missing : hiddenStats->amount);
  if (healed == 0) return;
  // A huge amount stops at the integer limit instead of wrapping round to a negative health.
  owner->SetCurrentHealth(engine::addSaturated(owner->CurrentHealth(), healed));
  if (owner->CurrentHealth() < 1 || !owner->barCharacter) return;
  owner->ShowHealed(healed);
  owner->barCharacter->ShrinkBar(most, owner->CurrentHealth(), 0.5f, 0);
  owner->barCharacter->HealthBar(most, owner->CurrentHealth(), 0.5f, 0.5f);
}
