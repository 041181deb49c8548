#pragma once

#include "battle/control/StickController.h"

// Two sticks: one drives, one aims and fires.
class Controller1 : public StickController {
  DESCRIBED(Controller1)

  engine::Ref<engine::Stick> JoystickMove;

 protected:
  std::vector<engine::Ref<engine::Control>> Lasting() const override;
  void Move() override;
};
