/*
 * Runs a number from value1 to value2 on a label after a delay, then may enlarge the label and
 * bring it back. Init only stores values; they take effect when the component is next enabled.
 */
#include "framework/motion/TweenTextRun.h"

#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/NumberText.h"

DESCRIBE(TweenTextRun, engine::Component, _tx, duration, delayCall, isScaleEnd, valueScale, value1, value2, color,
         strPre, strAf, isPlayAnim)

void TweenTextRun::Init(float value1, float value2, std::string color, std::string strPre, std::string strAf,
                        float timeRun, bool isPlayAnim) {
  this->value1 = value1;
  this->value2 = value2;
  this->color = std::move(color);
  this->strPre = std::move(strPre);
  this->strAf = std::move(strAf);
  if (timeRun != -1) duration = timeRun;
  this->isPlayAnim = isPlayAnim;
}

engine::Label& TweenTextRun::tx() {
  if (!_tx) _tx = object().get<engine::Label>();
  return *_tx;
}

void TweenTextRun::onEnabled() {
  engine::Object& label = tx().object();
  // A run that was stopped during the jump leaves the label enlarged, so its scale is put back
  // first.
  label.setLocalScale({1, 1});
  if (!isPlayAnim) return SetText(value2);
  // The first value also has to stand there while delayCall passes.
  SetText(value1);
  auto course = engine::tween::sequence(*this);
  course.wait(delayCall).append(engine::tween::value(*this, value1, value2, duration, [this](float x) { SetText(x); }));
  if (isScaleEnd) {
    // Half a second each way: with the default delay and duration a whole run takes 0 + 1 + 0.5 +
    // 0.5 = 2 seconds.
    course.append(engine::tween::scale(label, valueScale, 0.5f)).append(engine::tween::scale(label, 1, 0.5f));
  }
  running = course;
}

void TweenTextRun::SetText(float x) {
  const std::string number = WithDecimals(engine::format("{0:.##}", x));
  tx().setText(color.empty() ? strPre + number + strAf
                             : engine::format("{0}<color={1}>{2}</color> {3}", strPre, color, number, strAf));
}
