#pragma once

#include "battle/levels/StickController.h"

// Two sticks: one drives, one aims and fires.
class Controller1 : public StickController {
  DESCRIBED(Controller1)

  engine::Ref<engine::Stick> JoystickMove;

 protected:
  void Move() override;
  void MoveAsHeld() override {}  // it asks the stick in each frame
};
