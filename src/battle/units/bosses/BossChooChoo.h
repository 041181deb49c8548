#pragma once

#include "battle/units/BaseEnemy.h"
#include "battle/units/legs/Striding.h"

// A boss that runs as on rails: at one pace, forward or back.
class BossChooChoo : public Striding<BaseEnemy> {
  DESCRIBED(BossChooChoo)
};
