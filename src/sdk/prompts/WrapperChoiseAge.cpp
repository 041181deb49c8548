#include "sdk/prompts/WrapperChoiseAge.h"

#include "engine/Delay.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "sdk/app/SDKManager.h"

DESCRIBE(WrapperChoiseAge, engine::Component, Agetxt, LeftBtn, RightBtn, btClose, minValue, maxValue, TimeAutoClose)

void WrapperChoiseAge::onStarted() {
  constexpr int LongEnough = 5;  // seconds
  LeftBtn->clicked.add(this, &WrapperChoiseAge::PreClick);
  RightBtn->clicked.add(this, &WrapperChoiseAge::NextClick);
  btClose->clicked.add(this, &WrapperChoiseAge::onClose);
  Agetxt->setText("---");
  if (TimeAutoClose > LongEnough) engine::Delay::call(*this, static_cast<float>(TimeAutoClose), [this] { onClose(); });
}

void WrapperChoiseAge::PreClick() {
  Change(-1);
}
void WrapperChoiseAge::NextClick() {
  Change(1);
}
void WrapperChoiseAge::Change(int years) {
  currValue = std::clamp(currValue + years, minValue, maxValue);
  Agetxt->setText(std::to_string(currValue));
}

void WrapperChoiseAge::onClose() {
  if (std::exchange(isCallAction, true)) return;
  object().destroy();
  SDKManager::Instance()->onCloseLangAge(true);
}
