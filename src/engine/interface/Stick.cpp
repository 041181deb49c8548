/*
 * Turns a touch's distance from the frame's middle into a direction no longer than 1, moves the
 * knob along, and returns to zero on release or disabling.
 */
#include "engine/interface/Stick.h"

namespace engine {

DESCRIBE(Stick, Control, knob, reach)

void Stick::lead(const Touch& touch) {
  const Frame& frame = *Frame::of(object());
  const Vec2 way = (frame.fromScreen(touch.position) - frame.rect().center()) / reach;
  put(way.length() > 1 ? way.normalized() : way);
}

void Stick::put(Vec2 direction) {
  direction_ = direction;
  if (knob) knob->setPosition(direction * reach);
}

void Stick::onRelease(const Touch&, bool) {
  if (!held()) put({});
}

void Stick::onDisabled() {
  Control::onDisabled();
  put({});
}

}
