#pragma once

#include "battle/attacks/guns/GlobleAttack.h"

// Bombs for the nearest enemy in view; without one, they fall ahead of the unit.
class GlobeAutoAttack : public GlobleAttack {
  DESCRIBED(GlobeAutoAttack)
  engine::Vec2 Target() override;

 private:
  static bool IsSeen(const engine::Ref<BaseCharacter>& unit);
  engine::Ref<BaseCharacter> NearestSeen() const;
};
