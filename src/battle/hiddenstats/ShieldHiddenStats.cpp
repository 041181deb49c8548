/*
 * Raises a shield on the owner's health bar and takes it down only while the bar still shows that
 * same shield, which it tells by the shield's number.
 */
#include "battle/hiddenstats/ShieldHiddenStats.h"

#include "battle/units/BaseCharacter.h"

DESCRIBE(ShieldHiddenStats, SelfStartingHiddenStats)

bool ShieldHiddenStats::HasRoom() const {
  // A unit without a bar counts as having room, so nobody waits for it; Raise then does nothing.
  return !owner->barCharacter || !owner->barCharacter->IsActiveShield;
}

void ShieldHiddenStats::Raise(int strength, HPBarType type, int segments) {
  if (!owner->barCharacter) return;
  owner->barCharacter->ActiveShieldBar(strength, type, segments);
  // Read after the shield is up, so that it is this shield's number and not the one before.
  raised = owner->barCharacter->ShieldsRaised();
}

void ShieldHiddenStats::Undo() {
  if (IsUp()) owner->barCharacter->DeactiveShieldBar();
}

bool ShieldHiddenStats::IsUp() const {
  const auto bar = owner ? owner->barCharacter : nullptr;
  return bar && bar->IsActiveShield && bar->ShieldsRaised() == raised;
}

// The visual goes with a shield that is used up before its time.
void ShieldHiddenStats::OnPlayVFX() {
  IsUp() ? SelfStartingHiddenStats::OnPlayVFX() : StopVFX_Visual();
}
