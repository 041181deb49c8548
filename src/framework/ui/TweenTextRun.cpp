/*
 * On being enabled, writes the first value, waits, and counts to the second in real time,
 * rewriting the label as it goes. Init just stores its values, so it should come before the
 * enabling that is to show them.
 */
#include "framework/ui/TweenTextRun.h"

#include "engine/interface/Label.h"
#include "engine/Text.h"

DESCRIBE(TweenTextRun, engine::Component, duration, delayCall, isScaleEnd, valueScale, value1, value2, color, strPre,
         strAf, isPlayAnim)

void TweenTextRun::Init(float value1, float value2, std::string color, std::string strPre, std::string strAf) {
  this->value1 = value1;
  this->value2 = value2;
  this->color = std::move(color);
  this->strPre = std::move(strPre);
  this->strAf = std::move(strAf);
}

void TweenTextRun::onEnabled() {
  // A run that was stopped during the jump may have left the label enlarged.
  object().setLocalScale({1, 1});
  if (!isPlayAnim) return SetText(value2);
  SetText(value1);
  auto course = engine::tween::sequence(*this);
  course.wait(delayCall).append(engine::tween::value(*this, value1, value2, duration, [this](float x) { SetText(x); }));
  if (isScaleEnd) {
    course.append(engine::tween::scale(object(), valueScale, 0.5f)).append(engine::tween::scale(object(), 1, 0.5f));
  }
  running = course.realTime();
}

void TweenTextRun::SetText(float x) {
  const std::string number = engine::format("{0:.##}", x);
  object().get<engine::Label>()->setText(
      color.empty() ? strPre + number + strAf
                    : engine::format("{0}<color={1}>{2}</color> {3}", strPre, color, number, strAf));
}
