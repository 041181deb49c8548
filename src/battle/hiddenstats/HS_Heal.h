#pragma once

#include "battle/hiddenstats/SelfStartingHiddenStats.h"

// Heals once a second, in phases of `durationUse` seconds. Without a duration it heals for the rest of the battle.
class HS_Heal : public SelfStartingHiddenStats {
  DESCRIBED(HS_Heal)

 private:
  engine::Routine Run() override;
  void Heal();
};
