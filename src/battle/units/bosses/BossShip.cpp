/*
 * Runs a ship that arrives, stops at a fixed place and fires from there. Initialized may run once
 * per stage, but the stopping place and the attacks are set up a single time. The brain calls
 * AIMovement and AIAttack, while the intro and outro are coroutines that chain animations by their
 * lengths and then call back.
 */
#include "battle/units/bosses/BossShip.h"

#include "battle/units/CharacterDeath.h"
#include "data/GameManager.h"
#include "engine/animation/Skeleton.h"
#include "engine/physics/Collider.h"
#include "engine/Time.h"

DESCRIBE(BossShip, BaseEnemy, animIdle, animIdleIn, animIntro, animOuttro, BaseSkin, DistanceMoves)

using engine::Seconds;

// ---- Set-up

void BossShip::Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                           engine::Ref<BaseController> controller) {
  BaseEnemy::Initialized(std::move(unitStats), std::move(dataUnit), teamId, dicMove, controller);
  // Another set-up must not move the target a further DistanceMoves from where the ship now
  // stands.
  if (!isSetup) SetUpOnce();
  if (ObjHPBar) ObjHPBar->hide();
}

void BossShip::SetUpOnce() {
  isSetup = true;
  PlayAnimation(animIdleIn, true, 1, 0);
  // DicMove gives the direction: from x = 150 with -1 and a distance of 100 the ship stops at 50.
  targetMove = object().position() + engine::Vec2{DistanceMoves * static_cast<float>(DicMove), 0};
}

void BossShip::AttackInitialized() {
  if (initAttackDone) return;
  initAttackDone = true;
  BaseEnemy::AttackInitialized();
}

void BossShip::OnIdle() {
  // During the boss intro this does nothing, so it can't cut off the animations that the intro
  // plays.
  if (GameManager::Instance()->subState != SubState::INTROBOSS) PlayAnimation(animIdle, true, 1, 0);
}

void BossShip::SetSkinTank(const std::vector<std::string>& skinsDeactive) {
  // Erased from BaseSkin itself, so a later call with an empty list still leaves them off.
  for (const std::string& skin : skinsDeactive) std::erase(BaseSkin, skin);
  skeletonAnimation->setSkins(BaseSkin);
  skeletonAnimation->resetSlots();
}

// ---- Coming and going

void BossShip::OnIntroIn(float delay, float dur, std::function<void()> cb) {
  start(IE_IntroIn(delay, dur, std::move(cb)));
}

engine::Routine BossShip::IE_IntroIn(float delay, float dur, std::function<void()> cb) {
  co_await Seconds(delay);
  MoveRight();
  co_await Seconds(dur);
  PlayAnimation(animIntro, false, 1, 0);
  co_await Seconds(skeletonAnimation->length(animIntro));
  SetSkinTank({});
  PlayAnimation(animIdle, true, 1, 0);
  if (cb) cb();
}

void BossShip::OnIntroOut(float dur, std::function<void()> cb) {
  start(IE_IntroOut(dur, std::move(cb)));
}

engine::Routine BossShip::IE_IntroOut(float dur, std::function<void()> cb) {
  PlayAnimation(animOuttro, false, 1, 0);
  co_await Seconds(skeletonAnimation->length(animOuttro));
  PlayAnimation(animIdle, true, 1, 0);
  FallBack(dur);
  // Called as the ship begins to fall back, not when it has gone.
  if (cb) cb();
}

engine::Tween BossShip::MoveToTarget(float envalue, float duration, engine::Easing ease, std::function<void()> cb) {
  // Two tweens on the same x would pull against each other.
  tw_moveOut.stop();
  tw_moveOut = engine::tween::moveX(object(), envalue, duration).ease(ease);
  if (cb) tw_moveOut.onComplete(std::move(cb));
  return tw_moveOut;
}

void BossShip::FallBack(float dur) {
  // Twice the distance in twice the time keeps the pace at DistanceMoves per `dur`.
  MoveToTarget(object().position().x + 2 * DistanceMoves, 2 * dur, engine::Easing::Linear, nullptr);
}

// ---- Fighting

void BossShip::AIMovement() {
  // Tests for reaching or passing the target, since a step can overshoot it.
  if (object().position().x <= targetMove.x) StopMove();
}

void BossShip::AIAttack() {
  // Counts down once; after that each call asks for an attack.
  if (delayAction > 0) {
    delayAction -= engine::Time::frame();
    return;
  }
  Attack(0);
}

void BossShip::UpdateHealth(int damage, bool, float, float) {
  // With 30 health left, a hit of 50 is reported as 30. Health itself isn't lowered here.
  if (damage > 0) OnTakeDame()(Team, Data->type.resType, std::min(CurrentHealth(), damage));
}

// The wreck stays where it is, for all to see.
void BossShip::Death(bool, int stateDeath) {
  DropRes(object().position());
  if (stateDeath == 0) GameManager::OnKillUnitInGameplay(Data->type, 1);
  // Both early returns come before IsDeath is set, so the ship isn't marked dead, though its loot
  // has already dropped.
  if (reincarnation) {
    ShakeCamera();
    return OnReincarnation();
  }
  if (ImmortalDuration > 0) {
    BeImmortal = true;
    return;
  }
  IsDeath = true;
  PlaySfxDeath();
  if (characterDeath) characterDeath->OnExplosion(true);
  if (ObjHPBar) ObjHPBar->hide();
  // A trigger doesn't block, so units and bullets aren't stopped by the wreck.
  if (const auto collider = object().get<engine::Collider>()) collider->setTrigger(true);
  SetLayerOnDeath();
  OnActionDeath();
  OnDeath();
  // Cleared after the call, so these listeners hear of one death only.
  OnDeath.clear();
}
