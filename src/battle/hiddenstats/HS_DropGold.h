#pragma once

#include "battle/hiddenstats/SelfStartingHiddenStats.h"

// More gold from the enemies of the campaign.
class HS_DropGold : public SelfStartingHiddenStats {
  DESCRIBED(HS_DropGold)

  void OnActionHiddenStats() override;
};
