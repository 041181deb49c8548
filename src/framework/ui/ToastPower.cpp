#include "framework/ui/ToastPower.h"

#include "engine/interface/Label.h"
#include "engine/Object.h"
#include "engine/Text.h"
#include "framework/ui/Colored.h"

DESCRIBE(ToastPower, engine::Component, txtFrom, txtTo)

void ToastPower::Init(int from, int to) {
  SetValue(from, to);
  start(Disappear());
}

void ToastPower::SetValue(int from, int to) {
  object().show();
  txtFrom->setText(to < from   ? std::to_string(from) + Colored(LightRed, engine::format("-{0}", from - to))
                   : to > from ? engine::format("{0}<color=#40FF00>+{1}</color>", from, to - from)
                               : std::to_string(from));
  txtTo->setText(std::to_string(to));
  txtTo->setColor(RedUnless(to >= from));
  txtTo->setFontSize(to > from ? 80 : 60);
}

engine::Routine ToastPower::Disappear() {
  co_await engine::RealSeconds(2);
  object().hide();
}
