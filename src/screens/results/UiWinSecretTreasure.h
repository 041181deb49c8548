#pragma once

#include "screens/results/UiWinSideMode.h"

// The treasure is the gold that was collected, and a handful of upgrade books.
class UiWinSecretTreasure : public UiWinSideMode {
  DESCRIBED(UiWinSecretTreasure)

 private:
  Terms GetTerms() const override;
  void WinStage(int level, std::vector<DataResource>& reward) override;
};
