#pragma once

#include "battle/hiddenstats/SelfStartingHiddenStats.h"

// Damage that grows step by step up to `maxAmount`. The visual says that it has arrived there.
class HS_IncreaseStats : public SelfStartingHiddenStats {
  DESCRIBED(HS_IncreaseStats)

  void Initialize(HiddenStatsRef effect, BaseCharacter& unit) override;

 private:
  engine::Routine Run() override;
  void Undo() override;
  void Step();

  int baseDamage = 0;  // of the unit, when the effect was made
  float currentAmount = 0;
  int share = 0;  // what this effect has added
};
