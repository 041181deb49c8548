/*
 * Keeps one timed change on a unit: the first Strike applies it, later ones can only move its end,
 * and the frame update releases it when game time gets there.
 */
#include "battle/hiddenstats/DebuffHiddenStats.h"

#include "battle/units/BaseCharacter.h"
#include "engine/Time.h"

DESCRIBE(DebuffHiddenStats, BaseHiddenStats)

void DebuffHiddenStats::Strike() {
  constexpr double Always = std::numeric_limits<double>::infinity();
  const float duration = hiddenStats->durationUse;
  isPlayVFX = true;
  // A hit of 5 seconds at time 10 ends at 15, and one of 2 seconds at 12 leaves that as it is.
  end = std::max(end, duration > 0 ? engine::Time::now() + duration : Always);
  if (applied) return;
  applied = hiddenStats;
  Apply();
  Announce();
}

void DebuffHiddenStats::UpdateHiddenStats() {
  if (applied && engine::Time::now() >= end) Release();
  BaseHiddenStats::UpdateHiddenStats();
}

void DebuffHiddenStats::Release() {
  isPlayVFX = false;
  // Otherwise the infinite end of a hit without duration would win the max in every later Strike.
  end = 0;
  // Clearing `applied` first makes a second Release harmless to the unit's numbers.
  if (std::exchange(applied, nullptr) && owner) Lift();
}

void DebuffHiddenStats::LetGo() {
  if (applied) Lift();
}

void DebuffHiddenStats::GoOn() {
  if (!applied) return;
  // Apply reads hiddenStats, so the record that was applied has to be there again.
  hiddenStats = applied;
  Apply();
}

// Ordinary enemies come in crowds, and texts over all of them would hide the battle.
void DebuffHiddenStats::Announce() const {
  if (owner->Data->type.resType != RES_type::Char_Enemy) SpawnText(Name());
}
