/*
 * Connects two drive buttons to the pad's commands, while the base reads the stick that aims and
 * fires.
 */
#include "battle/control/Controller2.h"

#include "engine/interface/Pointer.h"
#include "engine/interface/Stick.h"

DESCRIBE(Controller2, StickController, moveLeft, moveRight)

void Controller2::onStarted() {
  moveLeft->pressed.add(this, &Controller2::MoveLeft);
  moveRight->pressed.add(this, &Controller2::MoveRight);
  for (const auto& button : {moveLeft, moveRight}) button->released.add(this, &Controller2::OnReleaseMove);
  // The base adds the listener of the special skill's button, which would otherwise do nothing.
  PadController::onStarted();
}

std::vector<engine::Ref<engine::Control>> Controller2::Lasting() const {
  return {moveRight, moveLeft, JoystickShoot};
}

void Controller2::OnReleaseMove() {
  // Stops first and then looks at what is still held, so changing from one button to the other
  // doesn't halt the tank.
  StopMove();
  if (moveLeft->held()) return MoveLeft();
  if (moveRight->held()) MoveRight();
}
