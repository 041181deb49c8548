#pragma once

#include <functional>

#include "battle/units/BaseEnemy.h"
#include "engine/animation/Tween.h"

// The ship comes in from the right, shows itself and fights where it stopped. Hits are only counted and never sink it;
// for each further stage it is set up again, stronger.
class BossShip : public BaseEnemy {
  DESCRIBED(BossShip)

  std::string animIdle;
  std::string animIdleIn;  // until it has arrived
  std::string animIntro;
  std::string animOuttro;
  std::vector<std::string> BaseSkin;  // the skins that make its look
  float DistanceMoves = 100;          // that it drives in

  engine::Vec2 targetMove;  // where it stops
  float delayAction = 2;    // seconds left before its first shot

  void Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                   engine::Ref<BaseController> controller) override;
  void AttackInitialized() override;
  void OnIdle() override;
  void UpdateHealth(int damage, bool isDps, float barDuration, float trailDuration) override;
  void Death(bool destroyOnDeath, int stateDeath) override;
  void RbMovement() override { KeepPace(horizontalMove); }
  void MotorMovement() override {}

  // Waits, drives in for a time, shows itself, and calls back.
  void OnIntroIn(float delay, float dur, std::function<void()> cb);
  void OnIntroOut(float dur, std::function<void()> cb);
  // A new move replaces the one that is running.
  engine::Tween MoveToTarget(float envalue, float duration, engine::Easing ease, std::function<void()> cb);
  void FallBack(float dur);
  void SetSkinTank(const std::vector<std::string>& skinsDeactive);  // these are gone for good

  // For its brain, each physics step.
  void AIMovement();
  void AIAttack();

 private:
  void SetUpOnce();
  engine::Routine IE_IntroIn(float delay, float dur, std::function<void()> cb);
  engine::Routine IE_IntroOut(float dur, std::function<void()> cb);

  bool isSetup = false;
  bool initAttackDone = false;
  engine::Tween tw_moveOut;
};
