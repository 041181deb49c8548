#pragma once

#include "battle/attacks/drones/Drone_Attack.h"

// The drone fires at once and dashes on while it does.
class Drone_MoveAttack : public Drone_Attack {
  DESCRIBED(Drone_MoveAttack)

  engine::Vec2 offsetMove{30, 0};  // its way in a second, at a `moveSpeed` of 1

  void DontAutoMove() override;
};
