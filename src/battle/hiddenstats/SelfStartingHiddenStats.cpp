/*
 * Runs an effect as a routine that can be stopped: Begin applies the change, Finish takes it back,
 * and isChanged remembers that there is something to take back.
 */
#include "battle/hiddenstats/SelfStartingHiddenStats.h"

#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"

DESCRIBE(SelfStartingHiddenStats, BaseHiddenStats)

void SelfStartingHiddenStats::Initialize(HiddenStatsRef effect, BaseCharacter& unit) {
  BaseHiddenStats::Initialize(std::move(effect), unit);
  OnActionHiddenStats();
}

void SelfStartingHiddenStats::UpdateHiddenStats() {
  BaseHiddenStats::UpdateHiddenStats();
  OnActionHiddenStats();
}

void SelfStartingHiddenStats::OnActionHiddenStats() {
  if (!CheckActive()) return;
  // Must come before the flags are set, since it stops the old routine and undoes its change.
  OnEndHiddenStats();
  isActive = true;
  currentCount = 0;
  running = start(Run());
}

void SelfStartingHiddenStats::OnEndHiddenStats() {
  running.stop();
  Finish();
}

void SelfStartingHiddenStats::LetGo() {
  // isChanged stays set, so that GoOn knows to apply the change again.
  if (isChanged) Undo();
}
void SelfStartingHiddenStats::GoOn() {
  if (isChanged) Change();
}

engine::Routine SelfStartingHiddenStats::Run() {
  Begin();
  // Without a duration the change stays until OnEndHiddenStats.
  if (hiddenStats->durationUse <= 0) co_return;
  co_await engine::Seconds(hiddenStats->durationUse);
  Finish();
}

void SelfStartingHiddenStats::Begin() {
  isPlayVFX = isChanged = true;
  Change();
}

void SelfStartingHiddenStats::Finish() {
  isPlayVFX = false;
  // The flag is cleared in the same step, so a second Finish undoes nothing.
  if (std::exchange(isChanged, false) && owner) Undo();
}

float SelfStartingHiddenStats::Gain(float value) const {
  return (hiddenStats->isPercent ? value * (1 + hiddenStats->amount) : value + hiddenStats->amount) - value;
}

int SelfStartingHiddenStats::WholeGain(int value) const {
  const auto exact = static_cast<float>(value);
  // Converts the raised total, not the gain alone: 50 with an amount of 0.5 in percent mode
  // becomes 75, so the gain is 25.
  return engine::toInt(exact + Gain(exact)) - value;
}
