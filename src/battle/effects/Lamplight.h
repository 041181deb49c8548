#pragma once

#include "engine/Component.h"

// The light in which the player's tank stands, and that falls on its edge. It goes with the tank and lies behind all
// that fights, so it can't be a part of it.
class Lamplight : public engine::Component {
  DESCRIBED(Lamplight)

  void onAfterFrame() override;
};
