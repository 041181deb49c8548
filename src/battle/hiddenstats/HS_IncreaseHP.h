#pragma once

#include "battle/hiddenstats/SelfStartingHiddenStats.h"

// Health at once. Given for a time only, what is left of it is taken away again.
class HS_IncreaseHP : public SelfStartingHiddenStats {
  DESCRIBED(HS_IncreaseHP)

  int TypeIncrease = 0;  // not 0: the most health grows too
  int TypeHp = 0;        // not 0: the share is of all health, not of what is missing

  void LetGo() override {}  // the health is handed over as it is
  void GoOn() override {}

 private:
  void Change() override;
  void Undo() override;

  int maxShare = 0;  // what this effect has added to the most health
  int baseCurrentHp = 0;
};
