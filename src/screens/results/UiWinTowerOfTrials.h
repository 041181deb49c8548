#pragma once

#include "screens/results/UiWinSideMode.h"

// A floor of a tower pays what its table says, as often as it is won.
class UiWinTowerOfTrials : public UiWinSideMode {
  DESCRIBED(UiWinTowerOfTrials)

 private:
  Terms GetTerms() const override;
  void WinStage(int level, std::vector<DataResource>& reward) override;
};
