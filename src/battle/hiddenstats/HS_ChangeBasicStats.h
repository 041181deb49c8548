#pragma once

#include "battle/hiddenstats/SelfStartingHiddenStats.h"

// Changes one number or one flag of its unit, for a time or for good.
class HS_ChangeBasicStats : public SelfStartingHiddenStats {
  DESCRIBED(HS_ChangeBasicStats)

 private:
  void Change() override;
  void Undo() override;
  float* Number() const;  // nothing for the kinds that are no plain number of the unit
  void Switch(bool on);

  float share = 0;  // what this effect has added
};
