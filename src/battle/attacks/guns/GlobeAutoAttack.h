#pragma once

#include "battle/attacks/guns/GlobleAttack.h"

// Bombs for the enemy that it has found. Without one they fall on the unit itself, which they don't hurt.
class GlobeAutoAttack : public GlobleAttack {
  DESCRIBED(GlobeAutoAttack)
  engine::Vec2 Target() override;
};
