#pragma once

#include "battle/levels/modes/LevelOfWaves.h"

// Waves that have to be beaten before the time is up.
class LevelOnTheClock : public LevelOfWaves {
  DESCRIBED(LevelOnTheClock)

 protected:
  void InitPlayer() override;
  void OnWavesBeaten() override;
};
