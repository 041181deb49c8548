/*
 * Copies the first key of the control above it into a label at the start, then shows or hides that
 * label every frame.
 */
#include "engine/interface/KeyCap.h"

#include "engine/interface/Control.h"
#include "engine/interface/Label.h"
#include "engine/Object.h"

namespace engine {

DESCRIBE(KeyCap, Component, cap)

void KeyCap::onStarted() {
  const std::string& key = object().getAbove<Control>()->keys.at(0);
  cap->setText(key == "Escape" ? "Esc" : key);
  object().moveToEnd();
}

void KeyCap::onFrame() {
  cap->object().setActive(Touches::atKeyboard());
}

}
