#pragma once

#include "engine/Component.h"

class BaseCharacter;

// The brain of a unit: the player's pad or the computer. The unit binds it at set-up and calls it on its own clock.
class BaseController : public engine::Component {
  DESCRIBED(BaseController)
  virtual void Init(BaseCharacter& unit) { (void)unit; }
  virtual void UpdateController() {}     // each frame
  virtual void FixUpdateController() {}  // each physics step
};
