#include "framework/ui/ToastPower.h"

#include "engine/interface/Label.h"
#include "engine/Object.h"
#include "engine/Text.h"

DESCRIBE(ToastPower, engine::Component, txtFrom, txtTo)

void ToastPower::Init(int from, int to) {
  const bool less = to < from;
  txtFrom->setText(less ? engine::format("{0}<color=#FF001A>-{1}</color>", from, from - to)
                        : engine::format("{0}<color=#40FF00>+{1}</color>", from, to - from));
  txtTo->setText(std::to_string(to));
  txtTo->setColor(less ? engine::Color{1, 0, 0, 1} : engine::Color{});
  txtTo->setFontSize(less ? 60 : 80);
  start(Disappear());
}

engine::Routine ToastPower::Disappear() {
  co_await engine::RealSeconds(2);
  object().hide();
}
