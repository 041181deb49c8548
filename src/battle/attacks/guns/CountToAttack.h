#pragma once

#include "battle/attacks/guns/NormalAttack.h"

// A gun that is silent the first few times, and a plain one from then on.
class CountToAttack : public NormalAttack {
  DESCRIBED(CountToAttack)

  int maxCount = 0;  // silent firings

  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;

 private:
  int count = 0;
};
