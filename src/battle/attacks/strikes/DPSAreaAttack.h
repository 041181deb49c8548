#pragma once

#include "battle/attacks/BaseAttack.h"

// Does nothing by itself. Its unit plays the skill's animation, and the events of that may call others.
class DPSAreaAttack : public BaseAttack {
  DESCRIBED(DPSAreaAttack)
};
