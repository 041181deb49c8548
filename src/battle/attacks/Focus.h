#pragma once

#include "engine/Handle.h"

class BaseCharacter;
struct HiddenStats;

// How often a skill has fired at the same target in a row. Each time adds to its damage, up to a cap.
class Focus {
 public:
  // `bonus.amount` is the part of the damage that one more shot adds, `bonus.maxAmount` the most that all add.
  void AimAt(const engine::Ref<BaseCharacter>& target, const HiddenStats& bonus);
  float Raised(float damage, const HiddenStats& bonus) const;

 private:
  int currentShoot = 0;  // after the first one
  engine::Ref<BaseCharacter> currentTarget;
};
