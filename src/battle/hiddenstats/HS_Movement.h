#pragma once

#include "battle/hiddenstats/DebuffHiddenStats.h"

// Slows, roots or stuns the unit that was hit.
class HS_Movement : public DebuffHiddenStats {
  DESCRIBED(HS_Movement)

  void OnActionHiddenStats() override;
  void FixedUpdateHiddenStats() override;

 private:
  void Apply() override;
  void Lift() override;
  std::string_view Name() const override;

  bool isCleanse = true;  // the cleanse that runs has been dealt with
};
