/*
 * Reads the fill of its own object's image in each frame, turns the hand to match, and punches the
 * parent object when the fill runs out.
 */
#include "battle/hud/WaitDial.h"

#include "engine/animation/Tween.h"
#include "engine/interface/Image.h"

DESCRIBE(WaitDial, engine::Component, hands, hand)

void WaitDial::onFrame() {
  const float wait = object().get<engine::Image>()->fill();
  if (hands) {
    hands->setActive(wait > 0 && wait < 1);
    // A fill of 0.25 turns the hand to 90 degrees.
    hand->setLocalRotation(360 * wait);
  }
  // Compares with the frame before, so the punch comes once, when the fill drops to zero, and not
  // at the start.
  const bool hasWaited = std::exchange(isWaiting, wait > 0);
  if (isWaiting || !hasWaited) return;
  engine::Object& control = *object().parent();
  engine::tween::complete(control);
  engine::tween::punchScale(control, {0.12f, 0.12f}, 0.2f, {.vibrato = 5, .elasticity = 0});
}
