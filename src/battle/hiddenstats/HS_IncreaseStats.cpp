#include "battle/hiddenstats/HS_IncreaseStats.h"

#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"

DESCRIBE(HS_IncreaseStats, SelfStartingHiddenStats)

void HS_IncreaseStats::SetOwner(BaseCharacter& unit) {
  SelfStartingHiddenStats::SetOwner(unit);
  baseDamage = unit.stats->damage;
}

// `times` 0 is for the whole battle; any other number gives one step more than it says.
engine::Routine HS_IncreaseStats::Run() {
  if (hiddenStats->hiddenType != EHiddenSkill::DamageByTime) co_return;
  currentAmount = 0;
  Begin();
  do {
    Step();
    co_await engine::Seconds(hiddenStats->coolDown);
  } while (hiddenStats->times == 0 || currentCount++ < hiddenStats->times);
}

void HS_IncreaseStats::Step() {
  constexpr float Rounding = 1e-5f;  // ten steps of 0.02 must not fall short of 0.2
  isPlayVFX = currentAmount + Rounding >= hiddenStats->maxAmount;
  if (isPlayVFX) return;
  currentAmount += hiddenStats->amount;
  Apply();
}

void HS_IncreaseStats::Apply() {
  const int grown = engine::toInt((1 + currentAmount) * static_cast<float>(baseDamage)) - baseDamage;
  owner->stats->damage += grown - share;
  share = grown;
}

void HS_IncreaseStats::Undo() {
  owner->stats->damage -= std::exchange(share, 0);
}
