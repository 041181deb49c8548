#pragma once

#include "battle/units/BaseTank.h"

// A tank whose shot grows while the button is held. Its skill does all of that.
class TankChannelling : public BaseTank {
  DESCRIBED(TankChannelling)
};
