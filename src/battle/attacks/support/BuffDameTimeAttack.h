#pragma once

#include "battle/attacks/support/HiddenStatsAttack.h"

// Effects that last for a while, from each firing of the skill on.
class BuffDameTimeAttack : public HiddenStatsAttack {
  DESCRIBED(BuffDameTimeAttack)

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;
};
