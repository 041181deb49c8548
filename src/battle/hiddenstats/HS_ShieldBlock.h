#pragma once

#include "battle/hiddenstats/ShieldHiddenStats.h"

// A shield that blocks a number of hits, however hard they are.
class HS_ShieldBlock : public ShieldHiddenStats {
  DESCRIBED(HS_ShieldBlock)

 private:
  engine::Routine Run() override;
  void Change() override;
};
