#include "battle/hud/WaitDial.h"

#include "engine/animation/Tween.h"
#include "engine/interface/Image.h"

DESCRIBE(WaitDial, engine::Component, hands, hand)

void WaitDial::onFrame() {
  const float wait = object().get<engine::Image>()->fill();
  const bool isWaiting = wait > 0, hasWaited = hands->active();
  hand->setLocalRotation(360 * wait);
  if (isWaiting == hasWaited) return;
  hands->setActive(isWaiting);
  if (isWaiting) return;
  engine::Object& control = *object().parent();
  engine::tween::complete(control);
  engine::tween::punchScale(control, {0.12f, 0.12f}, 0.2f, {.vibrato = 5, .elasticity = 0});
}
