#pragma once

#include "battle/attacks/guns/AutoAttack.h"

// A rain: its bullets start anywhere in a box beside the unit and all fly the same way.
class AreaAutoAttack : public AutoAttack {
  DESCRIBED(AreaAutoAttack)

  engine::Vec2 offsetSpawn;  // from the unit to the middle of the box, for one that faces right
  engine::Vec2 direction;    // its length scales the speed
  engine::Vec2 boxSpawn;     // size

  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;

 private:
  engine::Vec2 Mirrored(engine::Vec2 way) const;
};
