/*
 * Turns the drive stick's sideways direction into drive commands. A command goes out only when
 * horizontalMove doesn't yet agree with the stick, so holding it doesn't repeat the command and
 * its sound each frame.
 */
#include "battle/control/Controller1.h"

#include "battle/units/BaseCharacter.h"
#include "engine/interface/Stick.h"

DESCRIBE(Controller1, StickController, JoystickMove)

std::vector<engine::Ref<engine::Control>> Controller1::Lasting() const {
  return {JoystickMove, JoystickShoot};
}

void Controller1::Move() {
  const float way = JoystickMove->direction().x;
  if (way > 0) {
    if (baseCharacter->horizontalMove <= 0) MoveRight();
  } else if (way < 0) {
    if (baseCharacter->horizontalMove >= 0) MoveLeft();
  } else if (baseCharacter->horizontalMove != 0) {
    StopMove();
  }
}
