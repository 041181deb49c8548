/*
 * Moves its object once, at the start; where no ground is found, it stays in place.
 */
#include "battle/effects/OnGround.h"

#include "battle/attacks/Battlefield.h"

DESCRIBE(OnGround, engine::Component)

void OnGround::onStarted() {
  const engine::Vec2 place = object().position();
  object().setPosition(battlefield::groundAt(place).value_or(place));
}
