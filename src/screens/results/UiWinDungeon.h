#pragma once

#include "screens/results/UiWinSideMode.h"

class OpenChest;

// The dungeon's boss has left a chest, which opens once for each thing in it.
class UiWinDungeon : public UiWinSideMode {
  DESCRIBED(UiWinDungeon)

  engine::Ref<OpenChest> openChest;

 private:
  Terms GetTerms() const override;
  void WinStage(int level, std::vector<DataResource>& reward) override;
  void ShowReward(const std::vector<DataResource>& reward) override;
};
