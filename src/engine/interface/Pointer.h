#pragma once

#include "engine/Calls.h"
#include "engine/interface/Control.h"
#include "engine/Signal.h"

namespace engine {

// Reports what fingers do to the object that it stands on.
class Pointer : public Control {
  DESCRIBED(Pointer)

  Signal<> pressed;
  Signal<> released;  // wherever the finger is by then
  Signal<> clicked;   // pressed and released on it
  Calls whenPressed, whenReleased, whenClicked;

  // The click of a finger, but raised by code.
  virtual void click();

  void onPress(const Touch& touch) override;
  void onRelease(const Touch& touch, bool inside) override;
  void onDisabled() override;

 protected:
  virtual void showHeld(bool /*held*/) {}

 private:
  bool down_ = false;
};

}
