#include "battle/hiddenstats/DebuffHiddenStats.h"

#include "battle/units/BaseCharacter.h"

DESCRIBE(DebuffHiddenStats, BaseHiddenStats)

void DebuffHiddenStats::Strike() {
  isPlayVFX = true;
  corou.stop();
  if (applied && applied->amount < hiddenStats->amount) {
    Lift();
    applied = nullptr;
  }
  if (!applied) {
    applied = hiddenStats;
    Apply();
    Announce();
  }
  if (hiddenStats->durationUse > 0) corou = start(Last());
}

engine::Routine DebuffHiddenStats::Last() {
  co_await engine::Seconds(hiddenStats->durationUse);
  Release();
}

void DebuffHiddenStats::Release() {
  isPlayVFX = false;
  if (std::exchange(applied, nullptr) && owner) Lift();
}

void DebuffHiddenStats::OnEndHiddenStats() {
  corou.stop();
  Release();
}

void DebuffHiddenStats::LetGo() {
  if (applied) Lift();
}

void DebuffHiddenStats::GoOn() {
  if (!applied) return;
  hiddenStats = applied;
  Apply();
}

// Ordinary enemies come in crowds, and texts over all of them would hide the battle.
void DebuffHiddenStats::Announce() const {
  if (owner->Data->type.resType != RES_type::Char_Enemy) SpawnText(Name());
}
