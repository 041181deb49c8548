/*
 * Dashes at an even speed, since the goal is set anew from the drone's own place at each step.
 */
#include "battle/attacks/drones/Drone_MoveAttack.h"

#include "battle/units/BaseDroneTank.h"

DESCRIBE(Drone_MoveAttack, Drone_Attack, offsetMove)

void Drone_MoveAttack::DontAutoMove() {
  Glide(baseDrone->object().position() + offsetMove, baseDrone->moveSpeed);
  Shoot();
}
