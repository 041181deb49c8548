#pragma once

#include <map>
#include <memory>
#include <vector>

#include "battle/levels/DB_Level.h"
#include "battle/levels/LevelWithTank.h"

class Module;
class ModuleCheckPoint;
namespace engine {
class GroundProfile;
}

// A battle whose file says which pieces of ground lie one after the other, where waves are set off, and who waits in
// them. All main enemies of all waves have to be beaten; helpers and obstacles don't count.
class LevelFromFile : public LevelWithTank {
  DESCRIBED(LevelFromFile)

  // ---- Authored, in world units
  int rightCheckSpawnModule = 300;   // ground is laid this far ahead of the player
  int offsetCheckSpeedup = 75;       // a wave farther away than this lets the tank hurry
  int offsetActiveLimitBridge = 15;  // past a checkpoint by this much, there is no way back

  int waveIdx = -1;
  int countEnemyActive = 0;  // main enemies alive, or on their way
  DB_Level dbLevel;

  void onStep() override;

 protected:
  enum class Role { Main, Sub, Obstacle };

  // Loads the ground of the file in the background; then the battle begins.
  void Load(DB_Level file);
  // The ground of the file is laid out: a mode adds a boss or the end of the road.
  virtual void EndRoad() = 0;
  virtual void InitEnemy(DB_EnemyWave& enemy, Role role) = 0;  // gives it its stats
  virtual void OnBossSpawned(BaseCharacter& boss);
  virtual void OnSubEnemySpawned(BaseCharacter&) {}
  virtual void OnAllBeaten() { Win(); }

  void LoadModulLimitRight();
  void LoadModulBoss(const DataTypeResource& boss);  // with its checkpoint, its yard and its wave
  bool isActiveHouse = false;                        // the boss comes out of a gate

  void InitPlayer() override;
  void RespawnPlayer() override;
  void OnPlayerSpawned() override;

 private:
  // ---- Setting up
  void OnLoadDoneModule();
  void InitDbLevel();

  // ---- Waves
  bool CheckPassPointActiveWave();
  void SpawnWave(const DB_Wave& wave);
  void spawnMainEnemy(const DB_EnemyWave& enemy);
  void spawnSubEnemy(const DB_EnemyWave& enemy);
  void spawnObsEnemy(const DB_EnemyWave& obstacle);
  using Spawned = std::function<void(const engine::Ref<BaseCharacter>& unit)>;  // nothing if it has no template
  void Spawn(const DB_EnemyWave& enemy, int dicMove, const Spawned& onDone);
  engine::Routine IntroBossToPlayer(engine::Ref<BaseCharacter> boss);
  void OnEnemyBeKill() override;
  void CheckWin();

  // ---- The way to the next wave
  void CheckSpeedUp();
  void SpeedUp();
  void SpeedDown();

  // ---- Ground
  void LoadAllModuleInResource();
  void loadModule(int id);
  void AddModul(int id);
  void setPosiotionModule();
  void AddPlainRoad();
  engine::Vec2 AddYard();  // answers where its boss waits
  engine::Vec2 EndOfRoad() const;
  void LoopSpawnModul(float x);
  void spawnModule(std::size_t index);
  void AddCheckPoint(const engine::Ref<Module>& module);
  void SpawnLimitBack() const;
  void CheckSpawnModule();
  void CheckPassCheckPoint();
  void ClearModulePass(const Module& checkPoint);
  const Module& modul(std::size_t index) const;

  bool isLoadDone = false;
  bool goAhead = false;  // the tank hurries
  double lastTimeCheckNewWave = 0;
  double lastMoveCheck = 0;

  std::shared_ptr<engine::GroundProfile> groundProfile;
  std::map<int, engine::TemplateRef> dicModule;
  std::vector<engine::Ref<Module>> activeModule;  // in the order of the file; those left behind are gone
  std::vector<engine::Ref<ModuleCheckPoint>> activeModuleCheckPoint;
};
