/*
 * Lets presses and clicks through only while the button is usable, and shows its state. Enabling,
 * holding and a change of usability all end in showState, which works everything out afresh from
 * usable_ and shownHeld_.
 */
#include "engine/interface/Button.h"

#include "engine/interface/Label.h"
#include "engine/Object.h"

namespace engine {

REGISTER_TYPE(Button)
void Button::describe(TypeBuilder<Button>& type) {
  type.base<Pointer>();
  type.add<&Button::usable_>("usable");
  type.add<&Button::normalColor>("normalColor");
  type.add<&Button::disabledColor>("disabledColor");
  type.add<&Button::pressedPicture>("pressedPicture");
  type.add<&Button::disabledPicture>("disabledPicture");
  type.add<&Button::sink>("sink");
  type.add<&Button::setUsable>("setUsable");
}

void Button::setUsable(bool usable) {
  usable_ = usable;
  showState();
}

void Button::click() {
  if (!usable_) return;
  Pointer::click();
}

void Button::onPress(const Touch& touch) {
  if (usable_) Pointer::onPress(touch);
}

void Button::showHeld(bool held) {
  shownHeld_ = held;
  showState();
}

void Button::showState() {
  if (object().inert()) return;
  // An unusable button is never sunk, so one that loses its use under a finger rises again.
  const bool sunk = usable_ && shownHeld_;
  if (const Ref<Image> image = object().get<Image>()) {
    image->setInstead(sunk ? pressedPicture : usable_ ? nullptr : disabledPicture);
  }
  const Vec2 dip{0, sunk ? -sink : 0};
  // The dip is set even when it is zero, which is what lifts things back up. With a pressed
  // picture the button's own frame stays put.
  if (!pressedPicture) {
    if (Frame* const frame = Frame::of(object())) frame->setDip(dip);
    return;
  }
  if (const Ref<Label> label = object().get<Label>()) label->setDip(dip);
  for (const Object* child : object().children()) {
    if (Frame* const frame = Frame::of(*child)) frame->setDip(dip);
  }
}

}
