#pragma once

#include "battle/attacks/guns/GlobleAttack.h"

// Bombs for the nearest enemy; without one, they fall around the unit itself.
class GlobeAutoAttack : public GlobleAttack {
  DESCRIBED(GlobeAutoAttack)
  engine::Vec2 Target() override;
};
