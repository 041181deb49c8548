#pragma once

#include "battle/attacks/strikes/FlameBreathAttack.h"

// A flame that draws breath: it opens only at every few firings.
class ConicalSparksAttack : public FlameBreathAttack {
  DESCRIBED(ConicalSparksAttack)

  int maxCount = 3;  // firings between two flames

  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;

 private:
  int count = 0;
};
