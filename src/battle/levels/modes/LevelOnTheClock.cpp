/*
 * Ties a countdown to the wave battle: it pauses when a boss comes, resumes three real seconds
 * after the boss is shown, and stops before the win is declared.
 */
#include "battle/levels/modes/LevelOnTheClock.h"

#include "battle/hud/CountDown.h"

DESCRIBE(LevelOnTheClock, LevelOfWaves)

void LevelOnTheClock::InitPlayer() {
  LevelOfWaves::InitPlayer();
  CountIn("");
}

void LevelOnTheClock::OnBossComes() {
  Clock()->PauseCountDown();
}

void LevelOnTheClock::OnBossShown() {
  constexpr float ToCloseIn = 3;  // seconds
  AfterRealSeconds(ToCloseIn, [this] { Clock()->ResumeCountDown(); });
}

void LevelOnTheClock::OnWavesBeaten() {
  Clock()->StopCountDown();
  Win();
}
