/*
 * Steps a number by one with two arrow buttons and keeps it between minValue and maxValue. The
 * label shows dashes until the first press.
 */
#include "sdk/prompts/ChooseAgeCtr.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"

DESCRIBE(ChooseAgeCtr, engine::Component, Agetxt, LeftBtn, RightBtn, minValue, maxValue)

void ChooseAgeCtr::onStarted() {
  LeftBtn->clicked.add(this, &ChooseAgeCtr::PreClick);
  RightBtn->clicked.add(this, &ChooseAgeCtr::NextClick);
  Agetxt->setText("---");
}

void ChooseAgeCtr::Change(int years) {
  // The hidden start value counts: from 18, the first press to the right shows 19.
  currValue = std::clamp(currValue + years, minValue, maxValue);
  Agetxt->setText(std::to_string(currValue));
}
