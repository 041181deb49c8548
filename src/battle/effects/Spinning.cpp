/*
 * Turns its object a little each frame; `seconds` is a divisor and must not be zero.
 */
#include "battle/effects/Spinning.h"

#include "engine/Object.h"
#include "engine/Time.h"

DESCRIBE(Spinning, engine::Component, seconds)

void Spinning::onFrame() {
  object().setLocalRotation(object().localRotation() - 360 * engine::Time::frame() / seconds);
}
