#pragma once

#include "battle/levels/modes/LevelOfWaves.h"

// Waves that have to be beaten before the time is up. The clock stands still while a boss shows itself.
class LevelOnTheClock : public LevelOfWaves {
  DESCRIBED(LevelOnTheClock)

 protected:
  void InitPlayer() override;
  void OnBossComes() override;
  void OnBossShown() override;
  void OnWavesBeaten() override;
};
