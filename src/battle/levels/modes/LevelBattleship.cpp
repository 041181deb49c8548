/*
 * Runs a battle on the clock against one ship that is never destroyed, only set up again with more
 * health and damage. InitLevel subscribes to damage and starts Enter, which brings in the player
 * and then loads the ship. From spawnBoss the path goes through introIn, SettleCamera and the
 * count-in to BeginFight, each step started by the end of the one before, and the player is held
 * until the last. During the fight dameDeal and stateBoss carry the score, and every change of it
 * goes through loopCheckNextBossStats. However the battle ends, introOut sends the ship away
 * before the result appears.
 */
#include "battle/levels/modes/LevelBattleship.h"

#include "battle/camera/CameraController.h"
#include "battle/control/AITankShip.h"
#include "battle/drops/DropResManager.h"
#include "battle/ground/Module.h"
#include "battle/hud/CountDown.h"
#include "battle/hud/UiBattleshipGameplay.h"
#include "battle/levels/DB_Level.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/bosses/BossShip.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "engine/At.h"
#include "engine/Numbers.h"
#include "engine/Owned.h"
#include "framework/audio/AudioManager.h"
#include "sdk/analytics/LogEndGame.h"

DESCRIBE(GroupHP_ATK, void, HP, ATK)
DESCRIBE(LevelBattleship, LevelWithTank, bossStats, limitPoint, posBoss, bgId, groundId, bossId, musicIdx, modulId,
         size, smoothTime, offset)

UiBattleshipGameplay& LevelBattleship::display() const {
  return *uiGameplay.as<UiBattleshipGameplay>();
}

// ---- Setting up

void LevelBattleship::InitLevel() {
  // The event belongs to all characters, not to the ship, so the handler has to sort out the hits
  // that count.
  BaseCharacter::OnTakeDame().add(this, &LevelBattleship::OnBossTakeDame);
  AudioManager::Instance()->PlayGameplayBg(musicIdx);
  display().ActiveUI(false);
  LevelManager::Instance()->SpawnSyncBackground(bgId);
  engine::Content::later(*this, [this] {
    LoadAllModuleInResource();
    LevelManager::Instance()->TotalEnemyKill = 0;
    DropResManager::Instance()->Init(LevelManager::Instance()->TotalEnemy);
    start(Enter());
  });
  LevelBase::InitLevel();
}

void LevelBattleship::LoadAllModuleInResource() {
  // The plain ground steps in only if not one piece of the level's own list could be made; a list
  // that loads in part is kept.
  if (!LayModules(modulId)) LayModules(DB_Level::Plain().moduls);
}

// A piece that can't be loaded is left out.
bool LevelBattleship::LayModules(const std::vector<std::int16_t>& ids) const {
  const LevelManager& manager = *LevelManager::Instance();
  const GroundProfileRef groundProfile = manager.GetGroundProfile(groundId);
  engine::Ref<Module> last;
  for (const int id : ids) {
    const auto next = manager.MakeModule(engine::Template::load(manager.GetPathModule(id)), groundProfile);
    if (!next) continue;
    // Each piece joins the last one that was really made, so a skipped piece leaves no gap in the
    // ground.
    if (last) next->JoinLeft(last->Right());
    last = next;
  }
  return bool(last);
}

engine::Routine LevelBattleship::Enter() {
  co_await engine::Seconds(0.001f);
  InitPlayer();
  display().countDown->ResetText();
  // Asked for after InitPlayer, because the arrival of the ship leads straight to introIn, which
  // holds the player.
  DataManager::Instance()->LoadCharacterAsync(*this, *BossData(), [this](const auto& ship) { spawnBoss(ship); });
}

engine::Ref<CountDown> LevelBattleship::Clock() const {
  return display().countDown;
}

// The quay is short and the camera stands still: twice the push lets the tank turn at once.
void LevelBattleship::OnPlayerSpawned() {
  player->SetPace(2);
}

// ---- The ship

DataUnitRef LevelBattleship::BossData() const {
  // Built anew on each call, so the unit's level follows the stage that is current at that moment.
  return std::make_shared<DataUnit>(DataUnit{.type = {RES_type::Char_Boss, bossId}, .level = stateBoss});
}

void LevelBattleship::spawnBoss(const engine::TemplateRef& original) {
  gameState() = GameState::PLAYING;
  if (!original) return display().ActiveUI(true);  // nobody comes, and the player may give up, which costs nothing
  bossShip = engine::instantiate<BossShip>(original, &object(), {.position = posBoss->position()});
  // The controller has to exist before initStatsBoss, which hands it to the ship.
  aiBoss = &engine::World::create("AITankShip", &bossShip->object()).add<AITankShip>();
  initStatsBoss();
  bossShip->CharacterScale(1);
  introIn();
}

void LevelBattleship::initStatsBoss() {
  // Runs once at the spawn and again for every stage cleared, on the same ship with the same
  // controller; only the stats and the data are new.
  bossShip->Initialized(std::make_shared<Stats>(getBossStats()), BossData(), ETeam::Enemy, -1, aiBoss);
}

Stats LevelBattleship::getBossStats() const {
  const int last = engine::countOf(bossStats) - 1;
  GroupHP_ATK stage = engine::at(bossStats, std::min(stateBoss, last));
  // With three rows, stages 0 to 2 take them as they are. Stage 3 has `beyond` 0 and adds 1000
  // health and 50 damage to the last row, stage 4 has `beyond` 1 and adds 2200 and 110.
  if (const int beyond = stateBoss - last - 1; beyond >= 0) {
    stage.HP += 1200 * beyond + 1000;
    stage.ATK += 60 * beyond + 50;
  }
  Stats stats;
  stats.health = stage.HP;
  stats.damage = stage.ATK;
  stats.accurate = 100;
  return stats;
}

void LevelBattleship::OnBossTakeDame(ETeam team, RES_type rES, int dmg) {
  if (team != ETeam::Enemy || rES == RES_type::Char_Enemy || gameState() == GameState::GAMEOVER) return;
  // The sum stops at the limit of its type instead of overflowing.
  dameDeal = engine::addSaturated(dameDeal, dmg);
  loopCheckNextBossStats();
}

// Damage beyond a stage counts for the next.
void LevelBattleship::loopCheckNextBossStats() {
  // One hit can clear several stages. With stages of 1000 and 1500 health and 2700 dealt, 1700
  // remain after the first and 200 after the second, and the third stage begins with those 200.
  while (dameDeal >= bossShip->stats->health) {
    // This must come before initStatsBoss, which replaces the health that is being subtracted.
    dameDeal -= bossShip->stats->health;
    ++stateBoss;
    initStatsBoss();
  }
  ShowStage();
}

void LevelBattleship::ShowStage() const {
  display().UpdateUI(dameDeal, bossShip->stats->health, stateBoss);
}

// ---- Her entrance

void LevelBattleship::introIn() {
  CameraController& camera = *CameraController::Instance();
  GameManager::Instance()->subState = SubState::INTROBOSS;
  HoldPlayer();
  ShowStage();
  // Kept by value in the callbacks below, since the camera's own setting is overwritten on the
  // next line until SettleCamera puts it back.
  const float usualSmoothTime = camera.SmoothTime();
  camera.SetSmoothTime(smoothTime);
  camera.SetTargetFollow(&bossShip->object(), camera.ConvertOrthoSize(size), offset);
  AfterRealSeconds(0.5f, [this, &camera] {
    display().ActiveWarning(true);
    AudioManager::Instance()->PlaySFX(EAudioClip::BossWarning);
    camera.ShakeCamera(0.8f, 0.5f, 20, 90, true, true);
  });
  // The three timers all count from the start of the intro: warning at 0.5, ship at 1.5, name and
  // laugh at 3 seconds. The way on to SettleCamera hangs on the ship's callback, not on a timer.
  AfterRealSeconds(1.5f, [this, usualSmoothTime] {
    display().ActiveWarning(false);
    bossShip->OnIntroIn(0.5f, 3, [this, usualSmoothTime] { SettleCamera(usualSmoothTime); });
  });
  AfterRealSeconds(3, [this] {
    display().NameBoss(DataManager::Instance()->GetName(bossShip->Data->type));
    AudioManager::Instance()->PlaySFX(EAudioClip::SeaBossLaugh);
  });
}

void LevelBattleship::SettleCamera(float usualSmoothTime) {
  display().ActiveWarning(false);
  CameraController& camera = *CameraController::Instance();
  camera.SetSmoothTime(usualSmoothTime);
  camera.SetTargetFollow(nullptr, camera.ConvertOrthoSize(size), {});
  // Limits at x -40 and 80 give 20. Only x changes; the camera keeps its height.
  const float middle = (limitPoint.at(0)->position().x + limitPoint.at(1)->position().x) / 2;
  const auto countIn = [this] {
    display().countDown->StartCountDownStart(
        engine::owned(this, [this] { AfterRealSeconds(0.5f, [this] { BeginFight(); }); }));
  };
  camera.MoveCameraMain(1, {middle, camera.object().position().y},
                        engine::owned(this, [this, countIn] { AfterRealSeconds(1, countIn); }));
}

void LevelBattleship::BeginFight() {
  // The clock running out counts as a completed battle in the log although it is passed on as no
  // win; ShowResult makes up for that.
  display().countDown->StartCountDown(engine::owned(this, [this] { OnEndGame(false, LogEndGame::Complete); }));
  display().ActiveUI(true);
  ReleasePlayer();
  GameManager::Instance()->subState = SubState::NONE;
}

// ---- The end

std::string LevelBattleship::WhereLost() const {
  return LogEndGame::Boss;
}

void LevelBattleship::introOut() {
  display().ActiveUI(false);
  // The result waits for the ship's callback, so it can't cover her departure.
  bossShip->OnIntroOut(2, [this] { ShowResultLater(true); });
}

void LevelBattleship::ShowResult(bool) {
  // The outcome that is passed in is ignored: the base class is told of a win every time.
  display().Hide();
  LevelWithTank::ShowResult(true);
}
