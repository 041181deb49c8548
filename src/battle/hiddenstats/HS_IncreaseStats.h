#pragma once

#include "battle/hiddenstats/SelfStartingHiddenStats.h"

// Damage that grows step by step up to `maxAmount`. The visual says that it has arrived there.
class HS_IncreaseStats : public SelfStartingHiddenStats {
  DESCRIBED(HS_IncreaseStats)

  void SetOwner(BaseCharacter& unit) override;

 private:
  engine::Routine Run() override;
  void Change() override { Apply(); }
  void Undo() override;
  void Step();
  void Apply();

  int baseDamage = 0;  // of the unit without it
  float currentAmount = 0;
  int share = 0;  // what this effect has added
};
