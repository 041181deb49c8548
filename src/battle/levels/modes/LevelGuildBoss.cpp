/*
 * Adds up the damage dealt to a guild's boss within a time limit. SetBossId has to come before
 * InitLevel, which generates the waves from that id; OnBossTakeDame then keeps the score until
 * GAMEOVER, and CloseBattle notes the time used.
 */
#include "battle/levels/modes/LevelGuildBoss.h"

#include "battle/drops/DropResManager.h"
#include "battle/hud/CountDown.h"
#include "battle/hud/UiGamePlayGuildBoss.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"

DESCRIBE(LevelGuildBoss, LevelOnTheClock)

UiGamePlayGuildBoss& LevelGuildBoss::display() const {
  return *uiGameplay.as<UiGamePlayGuildBoss>();
}

engine::Ref<CountDown> LevelGuildBoss::Clock() const {
  return display().countDown;
}

void LevelGuildBoss::InitLevel() {
  constexpr int Music = 2;
  LevelManager& manager = *LevelManager::Instance();
  const DataThemeLevel& currentTheme = manager.GetThemeData();
  manager.SpawnBackground(currentTheme.bgId);
  Begin(currentTheme, Music);
  BaseCharacter::OnTakeDame().add(this, &LevelGuildBoss::OnBossTakeDame);
  TakeWaves(manager.GenGuildBossWaveData(bossId));
  DropResManager::Instance()->Init(0);  // or the boss would drop what an earlier battle has left over
  LevelBase::InitLevel();
}

void LevelGuildBoss::OnBossTakeDame(ETeam team, RES_type, int dmg) {
  if (team != ETeam::Enemy || gameState() == GameState::GAMEOVER) return;
  // The exchange returns the old total, so the display gets both ends of the change: a hit of 120
  // after 500 passes 500 and 620.
  const int before = std::exchange(dameDeal, engine::addSaturated(dameDeal, dmg));
  display().UpdateDamageDeal(before, dameDeal);
}

void LevelGuildBoss::CloseBattle(bool isWinGame) {
  // Read before the base class closes the battle.
  timeHasPassed = Clock()->GetTimeHasPassed();
  LevelOnTheClock::CloseBattle(isWinGame);
}
