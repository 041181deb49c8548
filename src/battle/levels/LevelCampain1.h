#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "battle/levels/DB_Level.h"
#include "battle/levels/LevelBase.h"
#include "engine/Template.h"
#include "records/enums/Battle.h"

class Module;
class ModuleCheckPoint;
class UiCampainGameplay;

namespace engine {
class GroundProfile;
}

// A battle of the campaign. Its file says which pieces of ground lie one after the other, where waves are set off, and
// who waits in them. All main enemies of all waves have to be beaten; helpers and obstacles don't count.
class LevelCampain1 : public LevelBase {
  DESCRIBED(LevelCampain1)

  // ---- Authored, in world units
  int rightCheckSpawnModule = 300;   // ground is laid this far ahead of the player
  int offsetCheckSpeedup = 75;       // a wave farther away than this lets the tank hurry
  int offsetActiveLimitBridge = 15;  // past a checkpoint by this much, there is no way back

  int waveIdx = -1;
  int countEnemyActive = 0;  // main enemies alive, or on their way
  bool isBossWave = false;   // the last main enemy that came was a boss
  DB_Level dbLevel;

  void InitLevel() override;
  void OnEndGame(bool isWinGame, const std::string& where) override;
  void OnSecondChange() override;
  void onStep() override;

 private:
  // ---- Setting up
  static DB_Level LoadDbLevel();
  void OnLoadDoneModule();
  void InitDbLevel();
  engine::Routine WaitInitTeam();
  void InitPlayer();
  void SpawnPlayer(engine::Vec2 place, bool isRespawn);
  engine::Vec2 OnGround(engine::Vec2 place, float above) const;
  void CountDownStartEnd();

  // ---- Waves
  bool CheckPassPointActiveWave();
  void SpawnWave(const DB_Wave& wave);
  void spawnMainEnemy(const DB_EnemyWave& enemy);
  using Spawned = std::function<void(const engine::Ref<BaseCharacter>& unit)>;  // nothing if it has no template
  void Spawn(const DB_EnemyWave& enemy, int dicMove, const Spawned& onDone);
  void OnEnemyBeKill();
  void CheckWin();
  void IntroBoss(BaseCharacter& boss);

  // ---- The way to the next wave
  void CheckSpeedUp();
  void SpeedDown();

  // ---- Ground
  void LoadModule(int id);
  void LayGround();
  void AddModul(int id);
  engine::Vec2 AddBoss();  // the answer is where the boss stands
  void SpawnModulesTo(float x);
  void SpawnModule(std::size_t index);
  void SpawnLimitBack(const Module& first);
  void CheckSpawnModule();
  void CheckPassCheckPoint();
  const Module& modul(std::size_t index) const;

  void RespawnPlayer();
  void Lose();

  engine::Ref<UiCampainGameplay> uiGameplay;
  engine::Vec2 lastPostionPlayer;
  bool isLoadDone = false;
  bool isActiveHouse = false;  // the boss comes out of a gate
  bool goAhead = false;        // the tank hurries
  double lastTimeCheckNewWave = 0;
  double lastMoveCheck = 0;

  std::shared_ptr<engine::GroundProfile> groundProfile;
  std::map<int, engine::TemplateRef> dicModule;
  std::vector<engine::Ref<Module>> activeModule;  // in the order of the file; those left behind are gone
  std::vector<engine::Ref<ModuleCheckPoint>> activeModuleCheckPoint;
};
