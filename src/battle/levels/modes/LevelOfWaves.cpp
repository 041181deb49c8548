/*
 * Sends in waves of enemies one after the other and finds out when they are beaten. onStep drives
 * the state: Counting spawns the wave at waveIdx, Spawning lasts while its enemies enter, Watting
 * polls the kills, and End follows the last wave. Kills and totals live in LevelManager, and Begin
 * sets them to zero, so it has to run before TakeWaves adds to them. Derived levels hook in
 * through OnWavesBeaten, where they may take further waves.
 */
#include "battle/levels/modes/LevelOfWaves.h"

#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"

DESCRIBE(LevelOfWaves, LevelWithTank, leftEnd, rightEnd, spawnHeight, spawnLift)

using engine::Vec2;

namespace {

// GetSpawnPoint treats every distance that isn't above zero this way.
constexpr float OutOfSight = -1;  // as a distance: where the waves enter

LevelManager& manager() {
  return *LevelManager::Instance();
}

}

// ---- Setting up

void LevelOfWaves::Begin(const DataThemeLevel& theme, int music) {
  ground = manager().GetGroundProfile(theme.groundId);
  manager().GenerateModule(ground, theme);
  FenceGround();
  AudioManager::Instance()->PlayGameplayBg(music);
  manager().TotalEnemy = manager().TotalEnemyKill = 0;
  lastTimeCheckNewWave = engine::Time::now();
  // A first value for GetSpawnPoint to fall back on, should its ray miss the ground before any
  // enemy has entered.
  point = PointSpawn->position();
  start(WaitInitTeam());
}

void LevelOfWaves::TakeWaves(DataWaveLevel waves) {
  _dataWave = std::move(waves);
  waveIdx = 0;
  spawnState = SpawnState::Counting;
  // Must be read before the new enemies are added. After a first set of 12, a second set of 15
  // gives 12 here and a total of 27.
  previousWaveEnemy = manager().TotalEnemy;
  manager().TotalEnemy += CountEnemies(_dataWave);
  UpdateEnemyKill();
}

int LevelOfWaves::CountEnemies(const DataWaveLevel& waves) {
  int count = 0;
  // A wave is judged by this number but spawned from the list SpawnEnemy, so the two have to agree
  // in the data, or the wave ends too early or not at all.
  for (const DataWave& wave : waves.waves) count += wave.mainWave.numOfEnermy;
  return count;
}

// ---- From wave to wave

void LevelOfWaves::onStep() {
  if (!player || !IsRunning()) return;
  // Checked before Counting, so the next wave starts in the same step in which the last one is
  // found beaten.
  if (spawnState == SpawnState::Watting) CheckWave();
  if (spawnState == SpawnState::Counting) SpawnWave(engine::at(_dataWave.waves, waveIdx));
  if (LaysGround()) CheckSpawnModule();
}

void LevelOfWaves::CheckSpawnModule() {
  manager().CheckSpawnModule(player->object().position(), ground);
  FenceGround();
}

void LevelOfWaves::FenceGround() {
  const auto [left, right] = manager().GroundEnds();
  if (leftEnd->position() != left) leftEnd->setPosition(left);
  if (rightEnd->position() != right) rightEnd->setPosition(right);
}

void LevelOfWaves::CheckWave() {
  constexpr double Interval = 0.2;  // seconds
  if (engine::Time::now() - lastTimeCheckNewWave < Interval) return;
  lastTimeCheckNewWave = engine::Time::now();
  if (CheckCompleteWave()) WaveComplete();
}

bool LevelOfWaves::CheckCompleteWave() const {
  // The kill counter runs through the whole battle, so the target does too. With 12 enemies from
  // earlier sets and waves of 3, 5 and 4, the second wave is over at 12 + 3 + 5 = 20 kills.
  int due = previousWaveEnemy;
  for (const DataWave& wave : std::span(_dataWave.waves).first(static_cast<std::size_t>(waveIdx) + 1))
    due += wave.mainWave.numOfEnermy;
  return manager().TotalEnemyKill >= due;
}

void LevelOfWaves::WaveComplete() {
  if (IsLastWave()) {
    // Set before the call, since OnWavesBeaten may take new waves and with them set the state to
    // Counting. It also keeps OnEnemyBeKill from completing the same wave twice.
    spawnState = SpawnState::End;
    return OnWavesBeaten();
  }
  spawnState = SpawnState::Counting;
  ++waveIdx;
  CheckBossWave();
}

void LevelOfWaves::CheckBossWave() {
  const auto& units = engine::at(_dataWave.waves, waveIdx).mainWave.SpawnEnemy;
  isBossWave = std::ranges::any_of(units, [this](const DataTypeResource& unit) { return IsBoss(unit); });
}

// The last kill of a battle decides it at once, also while the player's tank is down.
void LevelOfWaves::OnEnemyBeKill() {
  ++manager().TotalEnemyKill;
  UpdateEnemyKill();
  if (spawnState != SpawnState::End && IsLastWave() && !HasMoreWaves() && CheckCompleteWave()) WaveComplete();
}

// ---- Spawning. Nobody enters while the player's tank is down: none drives on then, and they would pile up.

void LevelOfWaves::SpawnWave(const DataWave& wave) {
  // Leaving Counting at once keeps the next step from spawning this wave again.
  spawnState = SpawnState::Spawning;
  start(isBossWave ? IE_SpawnBoss(wave.mainWave) : IE_SpawnMainWave(wave.mainWave));
  start(IE_SpawnSubWave(wave.subWave));
  IE_SpawnObsWave(wave.obs);
}

// The group is taken by value because the routine outlives the call, and TakeWaves may replace the
// waves while it is suspended.
engine::Routine LevelOfWaves::IE_SpawnMainWave(DataOneWave group) {
  co_await engine::Seconds(group.delayStart);
  for (std::size_t i = 0; i < group.SpawnEnemy.size(); ++i) {
    while (!IsRunning()) co_await engine::NextFrame();
    SpawnMainEnemy(group.SpawnEnemy[i], manager().Level, group.stats[i]);
    co_await engine::Seconds(group.timeSpawn);
  }
  // During the pauses a kill may already have ended the last wave; that state must not be turned
  // back into waiting.
  if (spawnState == SpawnState::Spawning) spawnState = SpawnState::Watting;
}

engine::Routine LevelOfWaves::IE_SpawnBoss(DataOneWave group) {
  co_await engine::Seconds(group.delayStart);
  manager().SpawnLastModule(ground);
  FenceGround();
  co_await engine::Seconds(0.1f);
  while (!IsRunning()) co_await engine::NextFrame();
  // Set before the boss is spawned: without a template he counts as killed at once, which can move
  // the state on, and a later assignment would undo that.
  spawnState = SpawnState::Watting;
  // A boss wave brings in only the first unit of its group, and an empty group throws.
  if (const auto boss = SpawnMainEnemy(group.SpawnEnemy.at(0), BossLevel(), group.stats.at(0))) {
    OnBossSpawned(*boss);
    IntroBoss(*boss);
  }
}

engine::Routine LevelOfWaves::IE_SpawnSubWave(DataOneWave group) {
  for (std::size_t i = 0; i < group.SpawnEnemy.size(); ++i) {
    // The pause comes before each helper, the first included.
    co_await engine::Seconds(group.timeSpawn);
    while (!IsRunning()) co_await engine::NextFrame();
    Spawn(group.SpawnEnemy[i], manager().Level, group.stats[i], GetSpawnPoint(OutOfSight), -1);
  }
}

void LevelOfWaves::IE_SpawnObsWave(const std::vector<DataObsWave>& obstacles) {
  for (const DataObsWave& one : obstacles) Spawn(one.id, manager().Level, one.stats, GetSpawnPoint(one.offset), 0);
}

int LevelOfWaves::BossLevel() const {
  // The division drops the remainder: level 10 gives 2, and levels below 4 give 0.
  return manager().Level / 4;
}

void LevelOfWaves::OnBossSpawned(BaseCharacter& boss) {
  // Removes the handler that SpawnMainEnemy has just added, so this death is reported through
  // OnBossKilled alone.
  boss.OnDeath.clear();
  // A boss that splits is beaten with his last piece, when his own wreck may be gone.
  boss.OnDeath.add(this, [this, bossTransform = engine::Ref(&boss.object())] {
    bossDeadPosition = bossTransform ? bossTransform->position() : point;
    OnBossKilled();
  });
}

// An enemy without a template counts as beaten, or its wave could never end.
engine::Ref<BaseCharacter> LevelOfWaves::SpawnMainEnemy(const DataTypeResource& type, int level, const Stats& stats) {
  const auto unit = Spawn(type, level, stats, GetSpawnPoint(OutOfSight), -1);
  if (unit) Meet(*unit);
  unit ? unit->OnDeath.add(this, &LevelOfWaves::OnEnemyBeKill) : OnEnemyBeKill();
  return unit;
}

engine::Ref<BaseCharacter> LevelOfWaves::Spawn(const DataTypeResource& type, int level, const Stats& stats, Vec2 place,
                                               int dicMove) {
  const auto data = std::make_shared<DataUnit>(DataUnit{.type = type, .level = level});
  const auto original = DataManager::Instance()->LoadCharacter(*data);
  return original ? PlaceEnemy(original, place, data, stats, dicMove) : nullptr;
}

// A place on the ground ahead of the player. Where none is laid so far ahead, it is just before the ground's end.
Vec2 LevelOfWaves::GetSpawnPoint(float distance) {
  constexpr float BeforeEnd = 12;
  // Without a tank, the place where the player was last stands in.
  Vec2 from = player ? player->object().position() : lastPostionPlayer;
  from += isBossWave ? Vec2{150, 1.5f * spawnHeight} : distance <= 0 ? Vec2{100, spawnHeight} : Vec2{distance, 80};
  // With the player at 200 and the ground ending at 290, an enemy meant for 300 is moved back to
  // 278.
  from.x = std::min(from.x, rightEnd->position().x - BeforeEnd);
  // If the ray finds no ground, `point` keeps its old value and the enemy enters where the one
  // before did.
  if (const auto hit = engine::Physics::ray(from, {0, -1}, layerGround, 2 * spawnHeight))
    point = hit.point + Vec2{0, spawnLift};
  return point;
}
