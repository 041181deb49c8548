/*
 * Turns presses and releases into signals and calls, with down_ making sure that a release follows
 * a press.
 */
#include "engine/interface/Pointer.h"

namespace engine {

DESCRIBE(Pointer, Control, whenPressed, whenReleased, whenClicked, click)

void Pointer::click() {
  clicked();
  whenClicked();
}

void Pointer::onPress(const Touch&) {
  down_ = true;
  showHeld(true);
  pressed();
  whenPressed();
}

void Pointer::onRelease(const Touch&, bool inside) {
  if (!down_) return;
  down_ = held();
  showHeld(down_);
  released();
  whenReleased();
  // Whoever heard of the release may have disabled it, which cancels the click.
  if (inside && enabled()) click();
}

void Pointer::onDisabled() {
  Control::onDisabled();
  down_ = false;
  showHeld(false);
}

}
