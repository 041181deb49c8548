/*
 * Animates the loading text in a routine that is also the clock of the time-out. InitTimeOut has
 * to come after Show, which sets the wait back to 15 seconds and drops the callback.
 */
#include "widgets/UiLoading.h"

#include "engine/interface/Label.h"
#include "engine/Time.h"
#include "framework/ui/Localized.h"

DESCRIBE(UiLoading, UIBase, loadingText)

void UiLoading::Show(std::function<void()> onHideDone) {
  constexpr int LongestWait = 15;  // seconds
  UIBase::Show(std::move(onHideDone));
  StopIE();
  animation = start(AnimateText());
  onTimeOut = {};  // the callback of an earlier showing must not run
  timeOut = LongestWait;
  cutTime = engine::Time::real();
}

void UiLoading::InitTimeOut(int timeOut, std::function<void()> cb) {
  this->timeOut = timeOut;
  cutTime = engine::Time::real();
  onTimeOut = std::move(cb);
}

engine::Routine UiLoading::AnimateText() {
  constexpr float StepTime = 0.15f;  // seconds
  // The time is checked only after a round of four texts, so the end can come about 4 * 0.15 = 0.6
  // seconds late.
  do {
    for (const char* const dots : {"", ".", "..", "..."}) {
      loadingText->setText(Localized("loading") + dots);
      co_await engine::RealSeconds(StepTime);
    }
  } while (engine::Time::real() <= cutTime + timeOut);
  if (onTimeOut) onTimeOut();
  Hide();
}
