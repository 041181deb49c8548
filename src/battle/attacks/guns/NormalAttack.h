#pragma once

#include "battle/attacks/BaseAttack.h"

// The plain gun: its bullets leave one after the other, straight along the barrel as it then stands.
class NormalAttack : public BaseAttack {
  DESCRIBED(NormalAttack)
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
};
