#pragma once

#include "battle/levels/modes/LevelOnTheClock.h"

// A run against the clock in which nothing can hurt: a crowd of little ones who burst into gold, and then their boss.
class LevelSecretTreasure : public LevelOnTheClock {
  DESCRIBED(LevelSecretTreasure)

  void InitLevel() override;

 private:
  engine::Ref<CountDown> Clock() const override;
  bool KeepsDisplay(bool isWinGame) const override { return !isWinGame; }
  bool LaysGround() const override { return spawnState == SpawnState::Spawning; }
  UIName ResultOf(bool isWinGame) const override {
    return isWinGame ? UIName::WinSecretTreasure : UIName::LoseSecretTreasure;
  }
};
