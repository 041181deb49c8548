#pragma once

#include "battle/attacks/support/HiddenStatsAttack.h"

// Effects that last for a while: once at the start of the battle, and anew whenever the skill is fired.
class BuffDameTimeAttack : public HiddenStatsAttack {
  DESCRIBED(BuffDameTimeAttack)

  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;
};
