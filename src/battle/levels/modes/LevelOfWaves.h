#pragma once

#include "battle/levels/LevelSO.h"
#include "battle/levels/LevelWithTank.h"
#include "engine/At.h"

namespace engine {
class GroundProfile;
}

// A battle in which the enemy comes to the player, one wave after the other, on ground that goes on for ever. A wave is
// over when its main enemies are beaten; helpers and obstacles don't count.
class LevelOfWaves : public LevelWithTank {
  DESCRIBED(LevelOfWaves)

  engine::Ref<engine::Object> leftEnd, rightEnd;  // walls that keep the tank on the ground that is laid

  // Enemies are let down on the ground from this height above the player, half as much again for a boss, and stand
  // `spawnLift` above it.
  float spawnHeight = 100;
  float spawnLift = 3.5f;

  SpawnState spawnState = SpawnState::Counting;
  int waveIdx = 0;

  void onStep() override;

 protected:
  // Lays the first ground of the theme, and lets the player in on the next frame.
  void Begin(const DataThemeLevel& theme, int music);
  // Fights these waves next, and adds their enemies to the counter.
  void TakeWaves(DataWaveLevel waves);
  static int CountEnemies(const DataWaveLevel& waves);
  void CheckBossWave();

  virtual bool IsRunning() const { return gameState() == GameState::PLAYING; }
  virtual bool LaysGround() const { return true; }
  virtual bool HasMoreWaves() const { return false; }  // after those that were taken
  virtual void OnWavesBeaten() { Win(); }

  virtual int BossLevel() const;
  virtual void OnBossSpawned(BaseCharacter& boss);
  std::string WhereLost() const override { return BossOrWave(waveIdx); }

  engine::Vec2 bossDeadPosition;

 private:
  engine::Vec2 GetPoinSpawnPlayer() const override { return OnGround(PointSpawn->position(), 30); }
  void CheckSpawnModule();
  void FenceGround();
  void CheckWave();
  bool CheckCompleteWave() const;
  bool IsLastWave() const { return waveIdx + 1 == engine::countOf(_dataWave.waves); }
  void WaveComplete();
  void OnEnemyBeKill() override;

  void SpawnWave(const DataWave& wave);
  engine::Routine IE_SpawnMainWave(DataOneWave group);
  engine::Routine IE_SpawnBoss(DataOneWave group);
  engine::Routine IE_SpawnSubWave(DataOneWave group);
  void IE_SpawnObsWave(const std::vector<DataObsWave>& obstacles);
  engine::Ref<BaseCharacter> SpawnMainEnemy(const DataTypeResource& type, int level, const Stats& stats);
  engine::Ref<BaseCharacter> Spawn(const DataTypeResource& type, int level, const Stats& stats, engine::Vec2 place,
                                   int dicMove);
  engine::Vec2 GetSpawnPoint(float distance);

  DataWaveLevel _dataWave;
  int previousWaveEnemy = 0;  // main enemies of the waves that were taken before these
  double lastTimeCheckNewWave = 0;
  std::shared_ptr<engine::GroundProfile> ground;
  engine::Vec2 point;  // where the last enemy entered
};
