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

void DebuffHiddenStats::Announce(const std::string& text) const {
  if (owner->Data->type.resType != RES_type::Char_Enemy) SpawnText(text);
}
