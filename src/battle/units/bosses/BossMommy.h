#pragma once

#include "battle/units/BaseEnemy.h"

// A boss that keeps a brood around her. Her skills do all of that.
class BossMommy : public BaseEnemy {
  DESCRIBED(BossMommy)
};
