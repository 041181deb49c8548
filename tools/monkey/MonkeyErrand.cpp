/*
 * Presses a fixed list of controls in order, trying each until it can be pressed and clearing
 * battles and popups between tries. A control that stays out of reach ends the walk with a
 * finding. The red dot walk takes its route from DotFollower and reports only when a way comes
 * back.
 */
#include "monkey/Monkey.h"

#include "driver/DotFollower.h"
#include "engine/interface/Control.h"
#include "engine/Time.h"
#include "monkey/Errands.h"

using namespace engine;

void Monkey::runErrand() {
  constexpr int Patience = 30;
  constexpr double Curtain = 8;  // seconds
  if (course_.errand->prepare) course_.errand->prepare();
  for (const std::string_view control : course_.errand->way) {
    // The press is tried before lookOn(), so 29 failures are each followed by a look around and
    // the 30th ends the errand.
    for (int tries = 0; !tryStep(control); lookOn()) {
      if (++tries == Patience) return find("dead end", "no errand leads to " + std::string(control), screens_);
    }
    wait(1);
    fillGallery();
  }
  wait(Curtain);
  lookOn();
}

void Monkey::followDot() {
  note("follows a red dot");
  const auto way = DotFollower(luck_, [this](double seconds) { wait(seconds); }).Follow();
  if (way) find("dead end", "a red dot leads to nothing: " + withoutNumbers(*way), screens_);
}

// He sits a battle out until its result shows, and puts away what stands between him and the next step.
void Monkey::lookOn() {
  for (; battle_ && !driver_->find("Window/Ways/Continue") && !driver_->find("Window/Ways/Home"); wait(1)) {
    if (Time::real() - battleBegan_ > LongBattle) return;
    tryStep("UiSeconChange/No");
  }
  fillGallery();
  // The chain stops at the first press that succeeds, so one call closes at most one of these.
  tryStep("Ad/Close") || tryStep("UiReceiveGift//Continue") || tryStep("PackPopups//Close");
  wait(0.5);
}

bool Monkey::tryStep(std::string_view control) {
  if (!driver_->tryPress(control, 0)) return false;
  note("follows his errand to " + std::string(control));
  ++course_.presses;
  lastControl_ = Time::real();
  if (Control::withKeyboard()) driver_->type("Tea Cosy");
  return true;
}
