#include "battle/hiddenstats/HS_ShieldBlock.h"

#include "engine/Numbers.h"

DESCRIBE(HS_ShieldBlock, ShieldHiddenStats)

// `times` 0 is for the whole battle; any other number gives one shield more than it says.
engine::Routine HS_ShieldBlock::Run() {
  while (true) {
    while (!HasRoom()) co_await engine::NextFrame();
    Begin();
    if (hiddenStats->durationUse <= 0) co_return;
    co_await engine::Seconds(hiddenStats->durationUse);
    Finish();
    if (hiddenStats->times >= 1) ++currentCount;
    if (currentCount > hiddenStats->times) co_return;
    co_await engine::Seconds(std::max(1.0f, hiddenStats->coolDown - hiddenStats->durationUse));
  }
}

void HS_ShieldBlock::Change() {
  const int hits = engine::toInt(hiddenStats->amount);
  Raise(hits, HPBarType::SPLIT, hits);
}
