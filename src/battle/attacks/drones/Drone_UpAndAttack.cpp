/*
 * Fixes a goal at each press and glides there, firing at the first step.
 */
#include "battle/attacks/drones/Drone_UpAndAttack.h"

#include "battle/units/BaseDroneTank.h"

DESCRIBE(Drone_UpAndAttack, Drone_Attack, posWantAttack)

void Drone_UpAndAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                   engine::LayerMask targets) {
  Drone_Attack::InitAttack(owner, place, cooldown, myLayer, targets);
  targetMove = posWantAttack->position() - owner.object().position();
}

void Drone_UpAndAttack::OnShoot(bool calculateFireDir, ProjectileInfor& infor) {
  Drone_Attack::OnShoot(calculateFireDir, infor);
  // Set once a press: taken anew at each step, the goal would run ahead of the drone and never be
  // reached.
  vtTo = baseDrone->object().position() + targetMove;
}

void Drone_UpAndAttack::DontAutoMove() {
  Glide(vtTo, baseDrone->moveSpeed);
  Shoot();
}
