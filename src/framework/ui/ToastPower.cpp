/*
 * Fills two labels with the old and the new power, shows the object, and hides it again after two
 * seconds of real time.
 */
#include "framework/ui/ToastPower.h"

#include "engine/interface/Label.h"
#include "engine/Object.h"
#include "framework/ui/Colored.h"

DESCRIBE(ToastPower, engine::Component, txtFrom, txtTo)

void ToastPower::Init(int from, int to) {
  SetValue(from, to);
  start(Disappear());
}

void ToastPower::SetValue(int from, int to) {
  object().show();
  const std::string change = std::to_string(std::abs(to - from));
  // From 100 to 80 this reads "100" and a red "-20"; from 100 to 120, a green "+20". Equal values
  // add nothing.
  txtFrom->setText(std::to_string(from) + (to < from   ? Colored("FF001A", "-" + change)
                                           : to > from ? Colored("40FF00", "+" + change)
                                                       : ""));
  txtTo->setText(std::to_string(to));
  // Colour and size are set in either case, because a toast that is used again still has those of
  // its last change.
  txtTo->setColor(to < from ? engine::Color{1, 0, 0} : engine::Color{});
  txtTo->setFontSize(to > from ? 80 : 60);
}

engine::Routine ToastPower::Disappear() {
  co_await engine::RealSeconds(2);
  object().hide();
}
