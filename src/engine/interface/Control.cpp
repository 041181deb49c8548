/*
 * Holds the one control that has the keyboard, in a slot shared by all of them, and switches SDL's
 * text input along with it.
 */
#include "engine/interface/Control.h"

#include <SDL.h>

#include "engine/drawing/Display.h"
#include "engine/PerRun.h"

namespace engine {

DESCRIBE(Control, Component, keys)

namespace {
PerRun<Ref<Control>> typing;
}

void Control::takeKeyboard() {
  *typing = this;
  if (Display::hasWindow()) SDL_StartTextInput();
}

void Control::leaveKeyboard() {
  // Without this, disabling any control would take the keyboard from another.
  if (!hasKeyboard()) return;
  *typing = nullptr;
  if (Display::hasWindow()) SDL_StopTextInput();
}

bool Control::hasKeyboard() const {
  return *typing == this;
}

Ref<Control> Control::withKeyboard() {
  return *typing;
}

void Control::onDisabled() {
  leaveKeyboard();
  fingers_ = 0;
}

}
