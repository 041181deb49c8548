#pragma once

#include "battle/units/BaseTank.h"

// A tank that brings helpers into the battle. Its skills and its escort do all of that.
class BaseSummoner : public BaseTank {
  DESCRIBED(BaseSummoner)
};
