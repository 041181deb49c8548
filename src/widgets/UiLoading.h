#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class Label;
}

// Covers the screens while an answer is awaited. If nobody hides it, it hides itself after a time-out.
class UiLoading : public UIBase {
  DESCRIBED(UiLoading)

  engine::Ref<engine::Label> loadingText;

  void Show(std::function<void()> onHideDone = {}) override;
  // In seconds of real time from now. Each showing starts with 15.
  void InitTimeOut(int timeOut, std::function<void()> cb);
  // Stops the text, and with it the time-out.
  void StopIE() { animation.stop(); }

  void onDisabled() override { StopIE(); }

 private:
  engine::Routine AnimateText();

  double cutTime = 0;  // when the time-out began, in real time
  int timeOut = 0;
  std::function<void()> onTimeOut;
  engine::RoutineHandle animation;
};
