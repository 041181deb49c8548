/*
 * Strings several floors of waves together into one battle. InitLevel generates every floor in
 * advance and takes the first; whenever the waves of a floor are beaten, OnWavesBeaten leads
 * through a portal to GenerateNextStep, or on the last floor to the chest and the win. In between,
 * isChangeingStep makes IsRunning false, which stops the wave logic of the base class.
 */
#include "battle/levels/modes/LevelDungeon.h"

#include "battle/drops/DropResManager.h"
#include "battle/hud/UiDungeonGameplay.h"
#include "battle/levels/LevelManager.h"
#include "engine/At.h"
#include "engine/Text.h"
#include "framework/ui/Localized.h"
#include "records/Clamped.h"

DESCRIBE(LevelDungeon, LevelOfWaves)

UiDungeonGameplay& LevelDungeon::display() const {
  return *uiGameplay.as<UiDungeonGameplay>();
}

void LevelDungeon::InitLevel() {
  constexpr int Music = 4;
  const LevelManager& manager = *LevelManager::Instance();
  const auto& currentTheme = static_cast<const DataThemeDungeonLevel&>(manager.GetThemeData());
  Begin(currentTheme, Music);
  for (int step = 0; DataWaveLevel & floor : _dataWaves) floor = manager.GenDungeonWaveData(++step, currentTheme);
  backgroundId = currentTheme.backgroundId;
  GenBackgroundDungeonLevel(currentStep);
  TakeWaves(_dataWaves.front());
  // Counted over all floors, because TakeWaves has added only the first one to the manager's total
  // so far.
  DropResManager::Instance()->Init(EnemiesOnAllFloors());
  LevelBase::InitLevel();
}

int LevelDungeon::EnemiesOnAllFloors() const {
  int enemies = 0;
  for (const DataWaveLevel& floor : _dataWaves) enemies += CountEnemies(floor);
  return enemies;
}

void LevelDungeon::InitPlayer() {
  LevelOfWaves::InitPlayer();
  AnnounceFloor();
}

// Floors count from 1, and so do their backgrounds.
void LevelDungeon::GenBackgroundDungeonLevel(int step) {
  const int id = Clamped(backgroundId, step);
  // Floors that share a background don't spawn it again; the initial -1 makes the first one count
  // as a change.
  if (std::exchange(curIdBg, id) != id) LevelManager::Instance()->SpawnBackground(id);
}

void LevelDungeon::AnnounceFloor() const {
  display().Annouce(Localized(engine::format("dungeon_floor_{0}", currentStep), currentStep));
}

int LevelDungeon::BossLevel() const {
  return LevelManager::Instance()->Level;
}

void LevelDungeon::OnWavesBeaten() {
  HasMoreWaves() ? OpenPortal() : DropChest();
}

void LevelDungeon::OpenPortal() {
  isChangeingStep = true;
  HoldPlayer();
  StopFollowing();
  display().ShowPortal([level = engine::Ref(this)] {
    if (level) level->GenerateNextStep();
  });
}

void LevelDungeon::GenerateNextStep() {
  // currentStep counts from 1 and the array from 0, so the old number is the index of the next
  // floor: leaving floor 1 takes entry 1 and makes currentStep 2. CheckBossWave must follow, as it
  // looks at the waves just taken.
  TakeWaves(engine::at(_dataWaves, currentStep++));
  CheckBossWave();
  GenBackgroundDungeonLevel(currentStep);
  isChangeingStep = false;
  ReleasePlayer();
  FollowPlayer();
  AnnounceFloor();
}

// The battle is won from here on: the pause keeps a stray shot from taking it back.
void LevelDungeon::DropChest() {
  if (gameState() == GameState::GAMEOVER) return;
  gameState() = GameState::PAUSE;
  WithdrawRevive();
  SettleResult(true);
  display().StartDropChest(bossDeadPosition, [level = engine::Ref(this)] {
    if (level) level->Win();
  });
}
