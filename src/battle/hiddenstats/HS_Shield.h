#pragma once

#include "battle/hiddenstats/ShieldHiddenStats.h"

// A shield of health that takes the hits, `times` times and at least once.
class HS_Shield : public ShieldHiddenStats {
  DESCRIBED(HS_Shield)

  int TypeHp = 0;  // not 0: the share is of all health, not of what is missing

 private:
  engine::Routine Run() override;
  void Change() override;
};
