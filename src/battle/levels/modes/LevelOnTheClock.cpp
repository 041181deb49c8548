#include "battle/levels/modes/LevelOnTheClock.h"

#include "battle/hud/CountDown.h"

DESCRIBE(LevelOnTheClock, LevelOfWaves)

void LevelOnTheClock::InitPlayer() {
  LevelOfWaves::InitPlayer();
  CountIn("");
}

void LevelOnTheClock::OnWavesBeaten() {
  Clock()->StopCountDown();
  Win();
}
