#pragma once

#include "battle/hiddenstats/SelfStartingHiddenStats.h"

// Spells in which nothing slows, roots or stuns its unit.
class HS_Cleanse : public SelfStartingHiddenStats {
  DESCRIBED(HS_Cleanse)

 private:
  engine::Routine Run() override;
  void Change() override;
  void Undo() override;
};
