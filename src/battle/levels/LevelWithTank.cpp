/*
 * Runs a battle fought with one tank, from its entrance through boss intros and the revive offer
 * to the result screen. Much of it happens in routines and delayed callbacks, so the shared
 * GameState holds it together: a death sets PAUSE, a revive goes back to PLAYING, and GAMEOVER is
 * final. Late callbacks look at that state before they act. Modes shape the course by overriding
 * the virtual hooks. The interface may be missing, and the battle then runs without a display.
 */
#include "battle/levels/LevelWithTank.h"

#include "battle/attacks/Battlefield.h"
#include "battle/camera/CameraController.h"
#include "battle/control/BaseController.h"
#include "battle/hud/BoosterGamePlayUI.h"
#include "battle/hud/CountDown.h"
#include "battle/hud/UIGamePlay.h"
#include "battle/hud/UiSecondChange.h"
#include "battle/levels/IBattleResult.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BarCharacter.h"
#include "battle/units/BaseTank.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "engine/Delay.h"
#include "engine/Owned.h"
#include "engine/physics/Physics.h"
#include "engine/Text.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogEndGame.h"
#include "widgets/tanks/Mood.h"

DESCRIBE(LevelWithTank, LevelBase, gravityScale)

using engine::Vec2;

namespace {

// Does nothing when there is no UI manager or the screen isn't active, so callers needn't know
// whether it is open.
void hideScreen(UIName name, bool hasShowOutAnim) {
  const auto screens = UIManager::Instance();
  if (const auto screen = screens ? screens->GetUiActive(name) : nullptr) screen->Hide(hasShowOutAnim);
}

}

GameState& LevelWithTank::gameState() {
  return GameManager::Instance()->gameState;
}

void LevelWithTank::onCreated() {
  uiGameplay = LevelManager::Instance()->display.as<UIGamePlay>();
}

void LevelWithTank::UpdateEnemyKill() const {
  if (uiGameplay) uiGameplay->UpdateEnemyKill();
}

// ---- The player

engine::Routine LevelWithTank::WaitInitTeam() {
  co_await engine::Seconds(0.001f);
  InitPlayer();
  // Set only after the tank has been spawned, so that a battle in play has its player.
  gameState() = GameState::PLAYING;
}

void LevelWithTank::InitPlayer() {
  // Gives the revive point a valid value before any tank has been lost.
  lastPostionPlayer = PointSpawn->position();
  SpawnPlayer(GetPoinSpawnPlayer());
}

void LevelWithTank::RespawnPlayer() {
  // OfferRevive has hidden it.
  if (uiGameplay) uiGameplay->gameplayHolder->show();
  // This puts a new tank into player, so the boosters and the two flags below have to come after
  // it.
  SpawnPlayer(GetPoinReSpawnPlayer());
  if (uiGameplay && uiGameplay->boosters) uiGameplay->boosters->Init();  // they went with the tank that was lost
  player->isReincarnation = true;  // a tank that can rise by itself doesn't do so after a revive
  player->reincarnation = false;
  // Ends the PAUSE that OnSecondChange has set, once the new tank is ready.
  LevelManager::Instance()->ContinueGame(GameState::PLAYING);
}

void LevelWithTank::SpawnPlayer(Vec2 place) {
  const DataUnitRef tank = PlayersTank();
  player = DataManager::Instance()->SpawnCharacter(*tank, &object(), place)->get<BaseCharacter>();
  player->SetGravityScale(gravityScale);
  // The stats are made anew for each spawn, so a revived tank starts from PlayersStats and not
  // from what the lost one had left.
  player->Initialized(std::make_shared<Stats>(PlayersStats(*tank)), tank, ETeam::Friendly, 1,
                      uiGameplay ? uiGameplay->playerController : nullptr);
  // Bound through the base class, but the method is virtual, so a death reaches the override
  // below.
  player->OnDeath.add(this, &LevelBase::OnSecondChange);
  SetPlayer(player);
}

void LevelWithTank::SetPlayer(engine::Ref<BaseCharacter> unit) {
  // The base goes first, because the lines below read player and not unit.
  LevelBase::SetPlayer(unit);
  if (uiGameplay) uiGameplay->InitBaseCharacter(*player);
  OnPlayerSpawned();
}

Vec2 LevelWithTank::OnGround(Vec2 place, float above) const {
  // With place at height 0 and above at 20, the ray starts at 20 and looks 100 units down. Ground
  // at -3 gives a place at -0.5; if nothing is hit, the place comes back unchanged.
  const auto ground = engine::Physics::ray(place + Vec2{0, above}, {0, -1}, layerGround, 100);
  return ground ? ground.point + Vec2{0, 2.5f} : place;
}

Stats LevelWithTank::PlayersStats(const DataUnit& tank) const {
  return ConfigStats::GetPlayerStats(tank, false);
}

void LevelWithTank::OnPlayerSpawned() {
  FollowPlayer();
}

void LevelWithTank::FollowPlayer() const {
  const auto camera = CameraController::Instance();
  if (camera && player) camera->SetTargetFollow(&player->object(), -1, {});
}

void LevelWithTank::StopFollowing() {
  if (const auto camera = CameraController::Instance()) camera->SetTargetFollow(nullptr, -1, {});
}

void LevelWithTank::HoldPlayer() const {
  // Done before the test for a tank, so that the pad goes even if there is none.
  if (uiGameplay) uiGameplay->playerController->object().hide();
  if (!player) return;
  player->FreezeMove();
  player->spawnTime = std::numeric_limits<float>::infinity();  // nothing hurts a tank that can't get away
}

void LevelWithTank::ReleasePlayer() const {
  constexpr float TimeToReact = 0.5f;  // seconds
  if (uiGameplay) uiGameplay->playerController->object().show();
  if (!player) return;
  if (player->skeletonAnimation) ShowMood(*player->skeletonAnimation, Mood::Plain);
  player->UnFreezeMove();
  // Replaces the endless protection from HoldPlayer by a short one that runs out.
  player->spawnTime = TimeToReact;
}

// ---- The enemy

engine::Ref<BaseCharacter> LevelWithTank::PlaceEnemy(const engine::TemplateRef& original, Vec2 place, DataUnitRef data,
                                                     const Stats& stats, int dicMove) {
  const auto unit = engine::instantiate<BaseCharacter>(original, &object(), {.position = place});
  unit->object().show();
  unit->RbBody->setGravityScale(gravityScale);  // the templates of bosses and captured tanks weigh less
  unit->Initialized(std::make_shared<Stats>(stats), std::move(data), ETeam::Enemy, dicMove, nullptr);
  if (dicMove != 0) unit->CharacterScale(1);
  return unit;
}

void LevelWithTank::Meet(BaseCharacter& foe) {
  // Call this after Initialized, since the health at this moment goes into the sum that
  // IsNearlyWon measures against. That sum isn't lowered when a foe dies.
  foesMet.push_back(&foe);
  healthMet += static_cast<float>(foe.CurrentHealth());
}

void LevelWithTank::Replace(BaseCharacter& unit, BaseCharacter& heir) {
  LevelBase::Replace(unit, heir);
  // The heir takes over the entry of the old unit, so the number of foes met stays right;
  // healthMet is left as it was.
  std::ranges::replace(foesMet, engine::Ref(&unit), engine::Ref(&heir));
}

// Three foes met with 100 health each make healthMet 300 and the limit 45. If two are left with 20
// each and foesLeft is 2, the sum of 40 passes. With foesLeft at 3 one is still to come, and the
// answer is no. A boss above 15% of his own full health rules it out at once, however small the
// sum is.
bool LevelWithTank::IsNearlyWon(int foesLeft) const {
  constexpr float Little = 0.15f;
  float health = 0;
  for (const auto& foe : foesMet) {
    if (!foe || foe->IsDeath) continue;
    const auto left = static_cast<float>(foe->CurrentHealth());
    if (IsBoss(foe->Data->type) && left > Little * static_cast<float>(foe->stats->health)) return false;
    health += left;
    --foesLeft;
  }
  return foesLeft <= 0 && health <= Little * healthMet;
}

bool LevelWithTank::IsLastAloft() const {
  const LevelManager& battle = *LevelManager::Instance();
  if (battle.TotalEnemy - battle.TotalEnemyKill != 1) return false;
  return std::ranges::any_of(foesMet, [this](const engine::Ref<BaseCharacter>& foe) {
    // Foes stay in the list after death, hence the first two tests. A kinematic body marks the one
    // that is aloft.
    return foe && !foe->IsDeath && !IsBoss(foe->Data->type) && foe->RbBody->kind() == engine::BodyKind::Kinematic;
  });
}

void LevelWithTank::IntroBoss(BaseCharacter& boss) {
  // Without a camera there is no intro at all: nobody is held, and OnBossComes isn't called.
  if (!CameraController::Instance()) return;
  // FollowCamera reads this to tell whether the intro is still running.
  GameManager::Instance()->subState = SubState::INTROBOSS;
  HoldPlayer();
  boss.spawnTime = std::numeric_limits<float>::infinity();  // what burns, or is still in the air, spares him too
  OnBossComes();
  start(ShowBoss(&boss));
}

// The ground shakes under a warning. Then the camera drives to the boss, who roars, with its name below it, and shows
// how much health it has.
engine::Routine LevelWithTank::ShowBoss(engine::Ref<BaseCharacter> boss) {
  // Counted from the start, the camera leaves at 1.5 seconds, the roar comes at 3, and the health
  // bar appears at 3.9 and takes 2 more to fill.
  constexpr float ViewSize = 15, Warning = 1.5f, Way = 1.5f, Roar = 0.9f, Filling = 2;  // the rest in seconds
  CameraController& camera = *CameraController::Instance();
  const engine::Ref<engine::Object> place = &boss->object();
  // Read before the first wait, while the boss is known to exist.
  const float introDuration = boss->GetIntroDuration();
  const auto show = [this](const engine::TemplateRef& effect, const BaseCharacter& unit, float above) {
    if (effect) engine::instantiate(effect, &object(), {.position = unit.object().position() + Vec2{0, above}});
  };
  if (uiGameplay) uiGameplay->ActiveWarning(true);
  AudioManager::Instance()->PlaySFX(EAudioClip::BossWarning);
  if (boss->ObjHPBar) boss->ObjHPBar->hide();
  camera.ShakeCamera(0.8f, 0.5f, 20, 90, true, true);
  if (player) show(LevelManager::Instance()->quakePref, *player, -2);
  // The mood needs skeletonAnimation, and that Startle could be played stands in for a test of it.
  if (player && player->PlayAnimation("Startle", false, 1, 0)) {
    player->PlayAnimation("Idle", true, 1, 0, true);
    ShowMood(*player->skeletonAnimation, Mood::Hopeful);
  }
  co_await engine::Seconds(Warning);
  if (uiGameplay) uiGameplay->ActiveWarning(false);
  // The player is released by this callback and not at the end of this routine, which may stop
  // early at the checks below.
  camera.IntroBoss(place, ViewSize, Way, introDuration, engine::owned(this, [this, boss] { EndIntroBoss(boss); }));
  co_await engine::Seconds(Way);
  // The boss may have died or been removed during a wait, so he is tested again after it.
  if (!boss || boss->IsDeath) co_return;
  if (uiGameplay) uiGameplay->NameBoss(DataManager::Instance()->GetName(boss->Data->type));
  boss->Roar();
  show(LevelManager::Instance()->roarPref, *boss, 2);
  co_await engine::Seconds(Roar);
  if (!boss || boss->IsDeath || !boss->barCharacter) co_return;
  boss->ObjHPBar->show();
  boss->barCharacter->FillUp(Filling);
  start(FollowCamera(boss));
}

// As soon as the camera has left him he hurries after it, so that the player doesn't wait for him on an empty road.
engine::Routine LevelWithTank::FollowCamera(engine::Ref<BaseCharacter> boss) {
  constexpr float HurryRate = 5;
  const auto isHidden = [&boss] { return CameraController::IsOutOfScreen(boss->object().position().x, 0, 0); };
  const auto isIntroduced = [] { return GameManager::Instance()->subState != SubState::INTROBOSS; };
  // If the intro ends while he is still in the picture, there is nothing to catch up on and his
  // speed stays as it is.
  while (boss && !isHidden()) {
    if (isIntroduced()) co_return;
    co_await engine::NextFrame();
  }
  // SpeedDown below takes this back as soon as he is in the picture again. Each loop tests boss
  // before isHidden, which dereferences it.
  if (boss) boss->SpeedUp(HurryRate);
  while (boss && isHidden()) co_await engine::NextFrame();
  if (boss) boss->SpeedDown();
}

// Far from the player he has skipped the rest of the way when the camera is back, and comes in at once.
void LevelWithTank::CloseIn(BaseCharacter& boss) const {
  constexpr float BesidePicture = 10;
  const Vec2 place = boss.object().position();
  // If the right edge of the view is at 40, a boss at 90 is put at 50, while one at 45 stays where
  // he is.
  const float near = battlefield::view().max.x + BesidePicture;
  if (place.x > near) boss.object().setPosition(OnGround({near, place.y}, 30));
}

void LevelWithTank::EndIntroBoss(const engine::Ref<BaseCharacter>& boss) {
  if (uiGameplay) uiGameplay->ActiveWarning(false);
  FollowPlayer();
  if (boss) {
    // Ends the protection given in IntroBoss.
    boss->spawnTime = 0;
    CloseIn(*boss);
  }
  // The camera is back at the player by now, but a finished battle keeps the tank held and
  // OnBossShown isn't called.
  if (gameState() == GameState::GAMEOVER) return;  // the time ran out meanwhile
  ReleasePlayer();
  OnBossShown();
}

void LevelWithTank::OnBossKilled() {
  // Held first, so that nothing can hurt the tank while the mode deals with the kill.
  HoldPlayer();
  OnEnemyBeKill();
}

// ---- The clock

void LevelWithTank::AfterRealSeconds(float seconds, std::function<void()> call) {
  // The state is tested when the time is up and not when the call is planned, so a battle that
  // ends during the wait drops it.
  const auto unlessOver = [call = std::move(call)] {
    if (gameState() != GameState::GAMEOVER) call();
  };
  engine::Delay::call(*this, seconds, unlessOver, engine::Clock::Real);
}

void LevelWithTank::CountIn(const std::string& whereTimeOut) {
  // The callbacks copy the text, because the reference may be gone when they run. Only modes that
  // override Clock may come here, as its result is used untested.
  const auto begin = engine::owned(this, [=, this] { CountDownStartEnd(whereTimeOut); });
  AfterRealSeconds(1, [=, this] { Clock()->StartCountDownStart(begin); });
}

void LevelWithTank::CountDownStartEnd(const std::string& whereTimeOut) {
  const auto timeOut = engine::owned(this, [=, this] { OnEndGame(false, whereTimeOut); });
  AfterRealSeconds(1, [=, this] { Clock()->StartCountDown(timeOut); });
}

// ---- A second chance

void LevelWithTank::OnSecondChange() {
  // A death while the offer is pending, or after the end, changes nothing.
  if (gameState() == GameState::PAUSE || gameState() == GameState::GAMEOVER) return;
  // The flag is never reset here, so a second death loses the battle.
  if (isSecondChange) return Lose();
  isSecondChange = true;
  // Kept for the revive, which puts the new tank on the ground at this spot.
  lastPostionPlayer = player->object().position();
  gameState() = GameState::PAUSE;
  hideScreen(UIName::Tutorial, false);
  // The handle is kept so that WithdrawRevive can cancel the offer before it shows.
  reviveOffer = engine::Delay::call(*this, ResultDelay, [this] { OfferRevive(); });
}

void LevelWithTank::OfferRevive() {
  GameManager::HideBanner();
  const auto screens = UIManager::Instance();
  // The battle may have been decided since the tank went down.
  if (gameState() == GameState::GAMEOVER || !screens) return;
  if (uiGameplay) uiGameplay->gameplayHolder->hide();
  const auto forGems = engine::owned(this, [this] {
    GameManager::ShowBanner();
    RespawnPlayer();
  });
  const auto forAd = engine::owned(this, [this, forGems] {
    forGems();
    // The ad brings the same revive with half the health: 400 for a tank with 800. By now player
    // is the new tank.
    player->SetHealth(player->stats->health / 2);
  });
  const auto decline = engine::owned(this, [this] { Lose(); });
  screens->ShowUI<UiSecondChange>(UIName::SecondChange)->SetCb(forAd, forGems, decline);
}

void LevelWithTank::WithdrawRevive() {
  // Covers both moments: an offer still waiting is cancelled, one already on the screen is hidden.
  reviveOffer.cancel();
  hideScreen(UIName::SecondChange, true);
}

// ---- The end

void LevelWithTank::Win() {
  OnEndGame(true, LogEndGame::Complete);
  // The camera lets go first, so that the tank can drive out of the picture.
  StopFollowing();
  if (const auto tank = player.as<BaseTank>(); tank && !tank->IsDeath) tank->DriveOff();
}

void LevelWithTank::Lose() {
  OnEndGame(false, WhereLost());
}

std::string LevelWithTank::BossOrWave(int waveIdx) const {
  // The third wave gives the wave label, an underscore and 3; a boss wave gives the boss label
  // without a number.
  return isBossWave ? LogEndGame::Boss : engine::format("{0}_{1}", LogEndGame::Wave, waveIdx);
}

void LevelWithTank::OnEndGame(bool isWinGame, const std::string& where) {
  if (gameState() == GameState::GAMEOVER) return;
  // Set before the steps below, so that an end reported during them returns at the test above.
  gameState() = GameState::GAMEOVER;
  LevelBase::OnEndGame(isWinGame, where);
  hideScreen(UIName::Tutorial, false);
  WithdrawRevive();
  CloseBattle(isWinGame);
  // Saves right away, while the result screen that CloseBattle has planned is still to come.
  SettleResult(isWinGame);
}

void LevelWithTank::SettleResult(bool isWinGame) {
  const auto screens = UIManager::Instance();
  // The flag is set only if there is a UI manager, since the exchange isn't evaluated otherwise. A
  // mode that has settled earlier makes the later call do nothing.
  if (!screens || std::exchange(isSettled, true)) return;
  if (const auto result = screens->GetUI<IBattleResult>(ResultOf(isWinGame))) result->Settle();
}

void LevelWithTank::CloseBattle(bool isWinGame) {
  const auto hideDisplay = [this] {
    if (uiGameplay) uiGameplay->Hide(true);
  };
  if (KeepsDisplay(isWinGame)) {
    HoldPlayer();
    // The display goes after one second of real time, before the result is due at ResultDelay.
    engine::Delay::call(*this, 1, hideDisplay, engine::Clock::Real);
  } else {
    hideDisplay();
  }
  ShowResultLater(isWinGame);
}

bool LevelWithTank::KeepsDisplay(bool) const {
  // A battle without a clock hides its display at once; so does one that ends before the time is
  // up.
  return Clock() && Clock()->IsTimeUp();
}

void LevelWithTank::ShowResultLater(bool isWinGame) {
  engine::Delay::call(*this, ResultDelay, [this, isWinGame] {
    if (UIManager::Instance()) ShowResult(isWinGame);
  });
}

void LevelWithTank::ShowResult(bool isWinGame) {
  IBattleResult::Open(ResultOf(isWinGame), isWinGame);
}
