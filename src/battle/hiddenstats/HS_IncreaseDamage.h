#pragma once

#include "battle/hiddenstats/SelfStartingHiddenStats.h"

// More damage, for the whole unit or for one kind of its skills.
class HS_IncreaseDamage : public SelfStartingHiddenStats {
  DESCRIBED(HS_IncreaseDamage)

 private:
  void Change() override;
  void Undo() override;
  std::vector<float> Rates() const;  // of the skills that it is for
  void SetRates(const std::vector<float>& rates);

  int damageShare = 0;  // what this effect has added
  std::vector<float> rateShares;
};
