/*
 * Turns two buttons into driving: a press starts a move, and a release stops it and then takes up
 * whichever button is still held.
 */
#include "battle/levels/Controller2.h"

#include "engine/interface/Pointer.h"

DESCRIBE(Controller2, StickController, moveLeft, moveRight)

void Controller2::onStarted() {
  moveLeft->pressed.add(this, &Controller2::MoveLeft);
  moveRight->pressed.add(this, &Controller2::MoveRight);
  for (const auto& button : {moveLeft, moveRight}) {
    button->released.add(this, [this] {
      StopMove();
      MoveAsHeld();
    });
  }
  PadController::onStarted();
}

void Controller2::MoveAsHeld() {
  // With both held, left wins.
  if (moveLeft->held()) return MoveLeft();
  if (moveRight->held()) MoveRight();
}
