#include "battle/hiddenstats/HS_Cleanse.h"

#include "battle/units/BaseCharacter.h"

DESCRIBE(HS_Cleanse, SelfStartingHiddenStats)

// `times` 0 is for the whole battle; any other number gives two spells more than it says.
engine::Routine HS_Cleanse::Run() {
  if (hiddenStats->hiddenType != EHiddenSkill::Cleanse) co_return;
  do {
    Begin();
    co_await engine::Seconds(hiddenStats->durationUse);
    Finish();
    co_await engine::Seconds(std::max(0.0f, hiddenStats->coolDown - hiddenStats->durationUse));
  } while (hiddenStats->times == 0 || currentCount++ <= hiddenStats->times);
}

void HS_Cleanse::Change() {
  owner->IsCleanse.Hold(true);
}

void HS_Cleanse::Undo() {
  owner->IsCleanse.Hold(false);
}
