#pragma once

#include "battle/levels/modes/LevelOnTheClock.h"
#include "records/enums/Units.h"

class UiGamePlayGuildBoss;

// The boss of the player's guild, in a yard that doesn't grow. Nobody is meant to beat it: what counts is the damage
// dealt in the time, so every end leads to the same result.
class LevelGuildBoss : public LevelOnTheClock {
  DESCRIBED(LevelGuildBoss)

  int dameDeal = 0;
  std::int16_t bossId = 0;
  int timeHasPassed = 0;  // seconds

  void SetBossId(std::int16_t id) { bossId = id; }  // before InitLevel
  void InitLevel() override;

 private:
  engine::Ref<CountDown> Clock() const override;
  bool LaysGround() const override { return false; }
  void OnBossTakeDame(ETeam team, RES_type rES, int dmg);
  void CloseBattle(bool isWinGame) override;
  UIName ResultOf(bool) const override { return UIName::WinGuildBoss; }
  void ShowResult(bool) override { LevelWithTank::ShowResult(true); }  // every end is rewarded
  UiGamePlayGuildBoss& display() const;
};
