/*
 * Raises a shield once there is room for it, and repeats it after a pause if it has a duration.
 */
#include "battle/hiddenstats/HS_Shield.h"

#include "engine/Numbers.h"

DESCRIBE(HS_Shield, ShieldHiddenStats, TypeHp)

engine::Routine HS_Shield::Run() {
  while (true) {
    while (!HasRoom()) co_await engine::NextFrame();
    Begin();
    // Without a duration the routine ends here and never calls Finish.
    if (hiddenStats->durationUse <= 0) co_return;
    co_await engine::Seconds(hiddenStats->durationUse);
    Finish();
    // Counted before the test, so `times` 0 and 1 both give one shield.
    if (++currentCount >= hiddenStats->times) co_return;
    co_await engine::Seconds(hiddenStats->coolDown);
  }
}

void HS_Shield::Change() {
  Raise(engine::toInt(ValueHpWithType(TypeHp)), HPBarType::NORMAL, 3);
}
