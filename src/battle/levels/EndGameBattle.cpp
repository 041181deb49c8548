/*
 * Shuts the gate, waits 1.5 s, then moves it to height 4 within 2 s.
 */
#include "battle/levels/EndGameBattle.h"

#include "engine/animation/Tween.h"

DESCRIBE(EndGameBattle, engine::Component, Gate)

void EndGameBattle::Action() {
  Gate->setLocalPosition({});
  OpenGate();
}

void EndGameBattle::OpenGate() {
  engine::tween::moveLocalY(*Gate, 4, 2).ease(engine::Easing::Linear).delay(1.5f);
}
