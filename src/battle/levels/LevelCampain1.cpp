#include "battle/levels/LevelCampain1.h"

#include "battle/camera/CameraController.h"
#include "battle/control/BaseController.h"
#include "battle/drops/DropResManager.h"
#include "battle/hud/CountDown.h"
#include "battle/hud/UiCampainGameplay.h"
#include "battle/hud/UiSecondChange.h"
#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelSO.h"
#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "engine/Delay.h"
#include "engine/Numbers.h"
#include "engine/physics/Physics.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "framework/GameManager.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogEndGame.h"

DESCRIBE(LevelCampain1, LevelBase, rightCheckSpawnModule, offsetCheckSpeedup, offsetActiveLimitBridge)

using engine::Vec2;

namespace {

constexpr float GravityInBattle = 5;  // times that of the unit's template, so that tanks hold to the ground
constexpr float ResultDelay = 1.5f;   // seconds from an end, or a death, to the screen that tells of it
constexpr char LevelFiles[] = "DataLevel/Default/InGame/";

LevelManager& manager() {
  return *LevelManager::Instance();
}
GameState& gameState() {
  return GameManager::Instance()->gameState;
}

void hideScreen(UIName name, bool hasShowOutAnim) {
  const auto screens = UIManager::Instance();
  if (const auto screen = screens ? screens->GetUiActive(name) : nullptr) screen->Hide(hasShowOutAnim);
}

void scale(int& value, float rate) {
  value = engine::toInt(static_cast<float>(value) * rate);
}

}

// ---- Setting up

void LevelCampain1::InitLevel() {
  const int level = manager().Level;
  AudioManager::Instance()->PlayGameplayBg(level % 4);
  if (const auto screens = UIManager::Instance())
    uiGameplay = screens->GetUiActive<UiCampainGameplay>(UIName::GameplayCampain);
  lastTimeCheckNewWave = lastMoveCheck = engine::Time::now();
  lastPostionPlayer = PointSpawn->position();

  dbLevel = LoadDbLevel();
  groundProfile = manager().GetGroundProfile(dbLevel.themeId);
  for (const int id : dbLevel.moduls) engine::Content::later(*this, [this, id] { LoadModule(id); });
  engine::Content::later(*this, [this] { OnLoadDoneModule(); });
  manager().SpawnSyncBackground(dbLevel.themeId);
  LevelBase::InitLevel();
}

// The first levels have files of their own; later ones repeat after the last.
DB_Level LevelCampain1::LoadDbLevel() {
  const int level = manager().Level, last = std::max(1, manager().MaxLevelData);
  const std::string path = level <= manager().MaxLevelDataStart
                               ? engine::format("{0}Start/level_{1}", LevelFiles, level)
                               : engine::format("{0}level_{1}", LevelFiles, (level - 1) % last + 1);
  if (const auto found = DB_Level::Load(path)) return *found;
  return DB_Level::Load(engine::format("{0}level_0", LevelFiles)).value();
}

void LevelCampain1::OnLoadDoneModule() {
  LayGround();
  const LevelSO& levels = *manager()._dataLevel;
  if (manager().Level % levels.bossPerLevel == 0) {
    const auto& bosses = manager()._dataBossCampain;
    const int turn = manager().Level / levels.bossPerLevel - 1;
    const std::int16_t id = bosses.at(turn < 0 ? bosses.size() - 1 : static_cast<std::size_t>(turn) % bosses.size());
    isActiveHouse = std::ranges::count(levels.ListIgnorSpawnModuleBossCampaign, id) == 0;
    dbLevel.listWave.push_back({.listEnemy = {{.pos = AddBoss(), .type = {RES_type::Char_Boss, id}}}});
  } else {
    AddModul(manager().GetIdModuleLimitRight());
  }
  InitDbLevel();
  isLoadDone = true;
  start(WaitInitTeam());
}

void LevelCampain1::InitDbLevel() {
  const int level = manager().Level;
  const ELevelDiff diff = manager().LevelDiff;
  const bool isEarly = level <= manager().LevelModify;
  const auto init = [&](DB_EnemyWave& enemy) {
    enemy.data = std::make_shared<DataUnit>(DataUnit{.type = enemy.type, .level = level});
    enemy.stats = ConfigStats::GetStatsEnemy(*enemy.data, diff);
    // The first boss that anyone meets.
    if (level == 4 && diff == ELevelDiff::Easy && enemy.type.resType == RES_type::Char_Boss) enemy.stats.health /= 2;
  };

  manager().TotalEnemy = manager().TotalEnemyKill = 0;
  for (DB_Wave& wave : dbLevel.listWave) {
    manager().TotalEnemy += static_cast<int>(wave.listEnemy.size());
    for (DB_EnemyWave& enemy : wave.listEnemy) init(enemy);
    for (DB_EnemyWave& enemy : wave.listSubEnemy) {
      init(enemy);
      if (enemy.type.resType == RES_type::Char_Enemy) enemy.stats.health /= 2;
      if (!isEarly) continue;
      scale(enemy.stats.health, 0.7f);
      scale(enemy.stats.damage, 0.7f);
    }
    for (DB_EnemyWave& obstacle : wave.listObs) {
      init(obstacle);
      if (!isEarly) continue;
      obstacle.stats.health /= 2;
      obstacle.stats.damage /= 2;
    }
  }
  if (uiGameplay) uiGameplay->UpdateEnemyKill();
  if (const auto drops = DropResManager::Instance()) drops->Init(manager().TotalEnemy);
}

engine::Routine LevelCampain1::WaitInitTeam() {
  co_await engine::Seconds(0.001f);
  InitPlayer();
  gameState() = GameState::PLAYING;
}

void LevelCampain1::InitPlayer() {
  SpawnModulesTo(PointSpawn->position().x);
  SpawnPlayer(OnGround(PointSpawn->position(), 20), false);
  CountDownStartEnd();
}

void LevelCampain1::SpawnPlayer(Vec2 place, bool isRespawn) {
  const DataManager& data = *DataManager::Instance();
  const DataUnitRef tank = data.GetCurrentDataUnit();
  const auto stats = std::make_shared<Stats>(ConfigStats::GetPlayerStats(*tank, true));
  player = data.SpawnCharacter(*tank, &object(), place)->get<BaseCharacter>();
  if (const auto camera = CameraController::Instance()) camera->SetTargetFollow(&player->object(), -1, {});
  player->SetGravityScale(GravityInBattle);
  player->Initialized(stats, tank, ETeam::Friendly, 1, uiGameplay ? uiGameplay->playerController : nullptr);
  if (isRespawn) {
    player->isReincarnation = true;  // nobody rises twice
    player->reincarnation = false;
  }
  player->OnDeath.add(this, &LevelBase::OnSecondChange);
  if (uiGameplay) uiGameplay->InitBaseCharacter(*player);
}

// A tank's height above the ground below, looked for from above the place.
Vec2 LevelCampain1::OnGround(Vec2 place, float above) const {
  const auto ground = engine::Physics::ray(place + Vec2{0, above}, {0, -1}, layerGround, 100);
  return ground ? ground.point + Vec2{0, 2.5f} : place;
}

void LevelCampain1::CountDownStartEnd() {
  const int limit = ConfigStats::cfTimeOutLimit;
  if (limit < 1 || manager().Level < ConfigStats::cfTimeOutLevel || !uiGameplay) return;
  uiGameplay->countDown->levelDuration = limit;
  const auto after = [this](std::function<void()> call) { engine::Delay::call(*this, 1, call, engine::Clock::Real); };
  after([this, after] {
    uiGameplay->countDown->StartCountDownStart([this, after] {
      after([this] { uiGameplay->countDown->StartCountDown([this] { OnEndGame(false, LogEndGame::TimeOut); }); });
    });
  });
}

// ---- Waves

void LevelCampain1::onStep() {
  if (!player || !isLoadDone || gameState() != GameState::PLAYING) return;
  CheckSpeedUp();
  CheckSpawnModule();
  if (engine::Time::now() - lastTimeCheckNewWave < 0.2) return;
  lastTimeCheckNewWave = engine::Time::now();
  if (!CheckPassPointActiveWave()) return;
  if (++waveIdx < static_cast<int>(dbLevel.listWave.size()))
    SpawnWave(dbLevel.listWave[static_cast<std::size_t>(waveIdx)]);
}

bool LevelCampain1::CheckPassPointActiveWave() {
  auto& points = dbLevel.listPointSpawn;
  if (points.empty() || player->object().position().x < points.front().x) return false;
  SpeedDown();
  points.erase(points.begin());
  return true;
}

void LevelCampain1::SpawnWave(const DB_Wave& wave) {
  for (const DB_EnemyWave& enemy : wave.listEnemy) spawnMainEnemy(enemy);
  const Spawned nothing = [](const auto&) {};
  for (const DB_EnemyWave& enemy : wave.listSubEnemy) Spawn(enemy, -1, nothing);
  for (const DB_EnemyWave& obstacle : wave.listObs) Spawn(obstacle, 0, nothing);
}

void LevelCampain1::spawnMainEnemy(const DB_EnemyWave& enemy) {
  ++countEnemyActive;
  Spawn(enemy, -1, [this, &enemy](const engine::Ref<BaseCharacter>& unit) {
    if (!unit) {
      // Nobody can beat what isn't there.
      --countEnemyActive;
      --manager().TotalEnemy;
      return CheckWin();
    }
    unit->OnDeath.add(this, &LevelCampain1::OnEnemyBeKill);
    isBossWave = enemy.type.resType == RES_type::Char_Boss;
    if (isBossWave) IntroBoss(*unit);
  });
}

// A unit of the enemy's side. One that faces nowhere (0) stands; the others drive to the left.
void LevelCampain1::Spawn(const DB_EnemyWave& enemy, int dicMove, const Spawned& onDone) {
  SpawnModulesTo(enemy.pos.x);
  const auto place = [this, &enemy, dicMove, onDone](const engine::TemplateRef& original) {
    if (!original) return onDone(nullptr);
    const auto unit = engine::instantiate<BaseCharacter>(original, &object(), {.position = enemy.pos});
    unit->object().show();
    unit->Initialized(std::make_shared<Stats>(enemy.stats), enemy.data, ETeam::Enemy, dicMove, nullptr);
    if (dicMove != 0) unit->CharacterScale(1);
    onDone(unit);
  };
  DataManager::Instance()->LoadCharacterAsync(*this, *enemy.data, place);
}

void LevelCampain1::OnEnemyBeKill() {
  ++manager().TotalEnemyKill;
  --countEnemyActive;
  CheckWin();
}

void LevelCampain1::CheckWin() {
  if (uiGameplay) uiGameplay->UpdateEnemyKill();
  if (countEnemyActive > 0 || manager().TotalEnemyKill < manager().TotalEnemy) return;
  OnEndGame(true, LogEndGame::Complete);
  if (player) player->MoveRight();
}

void LevelCampain1::IntroBoss(BaseCharacter& boss) {
  boss.SetGravityScale(GravityInBattle);
  AudioManager::Instance()->PlayGameplayBg(8);
  const auto camera = CameraController::Instance();
  if (!camera) return;

  constexpr float ViewSize = 15, Duration = 1.5f;
  const auto interrupt = [this](bool begins) {
    if (uiGameplay) uiGameplay->playerController->object().setActive(!begins);
    if (player) begins ? player->FreezeMove() : player->UnFreezeMove();
  };
  interrupt(true);
  if (uiGameplay) uiGameplay->ActiveWarning(true);
  engine::Delay::call(*this, Duration, [this, camera, interrupt, boss = engine::Ref(&boss)] {
    if (uiGameplay) uiGameplay->ActiveWarning(false);
    if (!boss || boss->IsDeath) return interrupt(false);
    camera->IntroBoss(&boss->object(), ViewSize, Duration, boss->GetIntroDuration(),
                      [level = engine::Ref<LevelCampain1>(this), camera, interrupt] {
                        if (!level) return;
                        interrupt(false);
                        if (level->player) camera->SetTargetFollow(&level->player->object(), -1, {});
                      });
  });
}

// ---- The way to the next wave

void LevelCampain1::CheckSpeedUp() {
  constexpr float HurryRate = 1.5f;
  if (goAhead || countEnemyActive > 0 || dbLevel.listPointSpawn.empty()) return;
  const float way = dbLevel.listPointSpawn.front().x - player->object().position().x;
  if (way <= static_cast<float>(offsetCheckSpeedup)) return;
  goAhead = true;
  manager().GoAhead();
  player->SpeedUp(HurryRate);
}

void LevelCampain1::SpeedDown() {
  if (!goAhead) return;
  goAhead = false;
  player->SpeedDown();
}

// ---- The end, or a second chance

void LevelCampain1::OnSecondChange() {
  if (gameState() == GameState::PAUSE) return;
  if (isSecondChange) return Lose();
  isSecondChange = true;
  lastPostionPlayer = player->object().position();
  gameState() = GameState::PAUSE;
  hideScreen(UIName::Tutorial, false);
  engine::Delay::call(*this, ResultDelay, [this] {
    GameManager::HideBanner();
    const auto screens = UIManager::Instance();
    if (gameState() == GameState::GAMEOVER || !screens) return;
    const auto revive = [this](int part) {
      GameManager::ShowBanner();
      RespawnPlayer();
      if (part > 1) player->SetHealth(player->stats->health / part);
    };
    screens->ShowUI<UiSecondChange>(UIName::SecondChange)
        ->SetCb([revive] { revive(2); }, [revive] { revive(1); }, [this] { Lose(); });
  });
}

void LevelCampain1::RespawnPlayer() {
  SpawnModulesTo(lastPostionPlayer.x);
  SpawnPlayer(OnGround(lastPostionPlayer, 30), true);
  goAhead = false;
  manager().ContinueGame(GameState::PLAYING);
}

void LevelCampain1::Lose() {
  OnEndGame(false, isBossWave ? LogEndGame::Boss : engine::format("{0}_{1}", LogEndGame::Wave, waveIdx));
}

void LevelCampain1::OnEndGame(bool isWinGame, const std::string& where) {
  if (gameState() == GameState::GAMEOVER) return;
  gameState() = GameState::GAMEOVER;
  LevelBase::OnEndGame(isWinGame, where);
  hideScreen(UIName::Tutorial, false);
  hideScreen(UIName::SecondChange, true);  // the last shots may end the battle while it is open
  hideScreen(UIName::GameplayCampain, true);
  engine::Delay::call(*this, ResultDelay, [isWinGame] {
    if (const auto screens = UIManager::Instance())
      screens->ShowUI(isWinGame ? UIName::WinCampain : UIName::LoseCampain);
    AudioManager::Instance()->PlayEndUI(isWinGame);
  });
}
