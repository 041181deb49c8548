#pragma once

#include "battle/hiddenstats/SelfStartingHiddenStats.h"

// Damage that grows step by step up to `maxAmount`. The visual says that it has arrived there.
class HS_IncreaseStats : public SelfStartingHiddenStats {
  DESCRIBED(HS_IncreaseStats)

  void Initialize(HiddenStatsRef effect, BaseCharacter& unit) override;
  // For a unit that another one turns into.
  float Collected() const { return currentAmount; }
  void GoOnFrom(float collected);

 private:
  engine::Routine Run() override;
  void Undo() override;
  void Step();
  void Apply();

  int baseDamage = 0;  // of the unit, when the effect was made
  float currentAmount = 0;
  int share = 0;  // what this effect has added
};
