/*
 * Runs a battle that is laid down in a level file. Load takes the record and has its ground
 * loaded; OnLoadDoneModule then places the ground, gives the enemies their stats and lets the team
 * in. From there on onStep watches how far the player has come: a spawn point that is passed is
 * used up and brings the next wave. Kills are held against the total, and CheckWin decides when
 * the battle is won.
 */
#include "battle/levels/LevelFromFile.h"

#include "battle/drops/DropResManager.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"

DESCRIBE(LevelFromFile, LevelWithTank, rightCheckSpawnModule, offsetCheckSpeedup, offsetActiveLimitBridge)

namespace {

constexpr float HurryRate = 1.5f;

LevelManager& manager() {
  return *LevelManager::Instance();
}

}

// ---- Setting up

void LevelFromFile::Load(DB_Level file) {
  dbLevel = std::move(file);
  lastTimeCheckNewWave = lastMoveCheck = engine::Time::now();
  groundProfile = manager().GetGroundProfile(dbLevel.themeId);
  LoadAllModuleInResource();
  manager().SpawnSyncBackground(dbLevel.themeId);
}

void LevelFromFile::OnLoadDoneModule() {
  setPosiotionModule();
  EndRoad();
  InitDbLevel();
  // Lets onStep begin, so it comes after the enemies have got their data and stats; a wave spawned
  // earlier would have neither.
  isLoadDone = true;
  start(WaitInitTeam());
}

void LevelFromFile::InitDbLevel() {
  const auto init = [this](std::vector<DB_EnemyWave>& enemies, Role role) {
    for (DB_EnemyWave& enemy : enemies) {
      enemy.data = std::make_shared<DataUnit>(DataUnit{.type = enemy.type, .level = manager().Level});
      InitEnemy(enemy, role);
    }
  };
  // The counters live in the manager and would still hold the last battle's numbers.
  manager().TotalEnemy = manager().TotalEnemyKill = 0;
  for (DB_Wave& wave : dbLevel.listWave) {
    manager().TotalEnemy += engine::countOf(wave.listEnemy);
    init(wave.listEnemy, Role::Main);
    init(wave.listSubEnemy, Role::Sub);
    init(wave.listObs, Role::Obstacle);
  }
  UpdateEnemyKill();
  // Needs the full total, so it follows the loop over the waves.
  if (const auto drops = DropResManager::Instance()) drops->Init(manager().TotalEnemy);
}

void LevelFromFile::InitPlayer() {
  LoopSpawnModul(PointSpawn->position().x);
  LevelWithTank::InitPlayer();
}

void LevelFromFile::RespawnPlayer() {
  LoopSpawnModul(lastPostionPlayer.x);
  // Cleared before the tank comes back, or OnPlayerSpawned would take it for one that is hurrying.
  // CheckSpeedUp starts the hurry again if the way is clear.
  goAhead = false;
  LevelWithTank::RespawnPlayer();
}

// A tank that turns into another one while it hurries to the next wave hurries on as that.
void LevelFromFile::OnPlayerSpawned() {
  LevelWithTank::OnPlayerSpawned();
  if (goAhead) player->SpeedUp(HurryRate);
}

// ---- Waves

void LevelFromFile::onStep() {
  if (!player || !isLoadDone || gameState() != GameState::PLAYING) return;
  CheckSpeedUp();
  CheckSpawnModule();
  // Looks for a passed point at most five times a second and uses up one each time, so two points
  // passed at once bring their waves at least 0.2 s apart.
  if (engine::Time::now() - lastTimeCheckNewWave < 0.2) return;
  lastTimeCheckNewWave = engine::Time::now();
  if (!CheckPassPointActiveWave()) return;
  // There may be more points than waves; one past the last wave brings nothing.
  if (++waveIdx < engine::countOf(dbLevel.listWave)) SpawnWave(engine::at(dbLevel.listWave, waveIdx));
}

bool LevelFromFile::CheckPassPointActiveWave() {
  auto& points = dbLevel.listPointSpawn;
  if (points.empty() || player->object().position().x < points.front().x) return false;
  SpeedDown();
  // The front is always the next point ahead, which CheckSpeedUp relies on too.
  points.erase(points.begin());
  return true;
}

void LevelFromFile::SpawnWave(const DB_Wave& wave) {
  for (const DB_EnemyWave& enemy : wave.listEnemy) spawnMainEnemy(enemy);
  for (const DB_EnemyWave& enemy : wave.listSubEnemy) spawnSubEnemy(enemy);
  for (const DB_EnemyWave& obstacle : wave.listObs) spawnObsEnemy(obstacle);
}

void LevelFromFile::spawnMainEnemy(const DB_EnemyWave& enemy) {
  // Counted before loading, which may take a while. Otherwise the count could be zero with enemies
  // on their way, and the tank would hurry on.
  ++countEnemyActive;
  Spawn(enemy, -1, [this, &enemy](const engine::Ref<BaseCharacter>& unit) {
    if (!unit) {
      // An enemy without a template isn't counted, or the level could never be won.
      --countEnemyActive;
      --manager().TotalEnemy;
      return CheckWin();
    }
    Meet(*unit);
    unit->OnDeath.add(this, &LevelFromFile::OnEnemyBeKill);
    isBossWave = IsBoss(enemy.type);
    if (isBossWave) OnBossSpawned(*unit);
  });
}

void LevelFromFile::spawnSubEnemy(const DB_EnemyWave& enemy) {
  Spawn(enemy, -1, [this](const engine::Ref<BaseCharacter>& unit) {
    if (unit) OnSubEnemySpawned(*unit);
  });
}

void LevelFromFile::spawnObsEnemy(const DB_EnemyWave& obstacle) {
  Spawn(obstacle, 0, [](const auto&) {});
}

void LevelFromFile::Spawn(const DB_EnemyWave& enemy, int dicMove, const Spawned& onDone) {
  LoopSpawnModul(enemy.pos.x);
  // The record is held by reference until the template has arrived, so the waves in dbLevel must
  // stay where they are during the battle.
  const auto place = [this, &enemy, dicMove, onDone](const engine::TemplateRef& original) {
    onDone(original ? PlaceEnemy(original, enemy.pos, enemy.data, enemy.stats, dicMove) : nullptr);
  };
  DataManager::Instance()->LoadCharacterAsync(*this, *enemy.data, place);
}

void LevelFromFile::OnBossSpawned(BaseCharacter& boss) {
  constexpr int BossMusic = 8;
  AudioManager::Instance()->PlayGameplayBg(BossMusic);
  start(IntroBossToPlayer(&boss));
}

// The tank may have fallen while he was being loaded. He waits until it is back.
engine::Routine LevelFromFile::IntroBossToPlayer(engine::Ref<BaseCharacter> boss) {
  while (gameState() == GameState::PAUSE) co_await engine::NextFrame();
  // Asked only after the pause, because the boss may have died or gone and the battle may have
  // ended by then.
  if (boss && !boss->IsDeath && gameState() == GameState::PLAYING) IntroBoss(*boss);
}

void LevelFromFile::OnEnemyBeKill() {
  ++manager().TotalEnemyKill;
  --countEnemyActive;
  CheckWin();
}

void LevelFromFile::CheckWin() {
  UpdateEnemyKill();
  // Both tests are needed: with 3 of 8 beaten and none in play, the other waves are still to come.
  if (countEnemyActive <= 0 && manager().TotalEnemyKill >= manager().TotalEnemy) OnAllBeaten();
}

// ---- The way to the next wave

void LevelFromFile::CheckSpeedUp() {
  // Only main enemies are counted, so helpers left alive don't hold the tank back.
  if (countEnemyActive > 0 || dbLevel.listPointSpawn.empty()) return;
  const float way = dbLevel.listPointSpawn.front().x - player->object().position().x;
  // With the next point at 50 and an offset of 10, a tank at 35 hurries and one at 42 doesn't.
  if (way > static_cast<float>(offsetCheckSpeedup)) SpeedUp();
}

void LevelFromFile::SpeedUp() {
  // CheckSpeedUp calls this in each step while the way is clear; only the first call gets through,
  // so the speed isn't raised again and again.
  if (std::exchange(goAhead, true)) return;
  manager().GoAhead();
  player->SpeedUp(HurryRate);
}

void LevelFromFile::SpeedDown() {
  // Undoes a hurry only if one is on, so a point reached at normal pace leaves the speed alone.
  if (std::exchange(goAhead, false)) player->SpeedDown();
}
