/*
 * Closes the popup by its button or by a timer, and tells SDKManager so afterwards.
 */
#include "sdk/prompts/WrapperChoiseAge.h"

#include "engine/Delay.h"
#include "engine/interface/Button.h"
#include "sdk/app/SDKManager.h"

DESCRIBE(WrapperChoiseAge, engine::Component, btClose, TimeAutoClose)

void WrapperChoiseAge::onStarted() {
  constexpr int LongEnough = 5;  // seconds
  btClose->clicked.add(this, &WrapperChoiseAge::onClose);
  // A value of 5 or less, such as the default -1, sets no timer; 6 closes the popup after six
  // seconds.
  if (TimeAutoClose > LongEnough) engine::Delay::call(*this, static_cast<float>(TimeAutoClose), [this] { onClose(); });
}

void WrapperChoiseAge::onClose() {
  // The button and the timer both lead here; only the first of them gets through, so the end is
  // told once.
  if (std::exchange(isCallAction, true)) return;
  object().destroy();
  SDKManager::Instance()->onCloseLangAge(true);
}
