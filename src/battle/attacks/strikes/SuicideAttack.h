#pragma once

#include "battle/attacks/BaseAttack.h"

// The unit stops beside its target and blows itself up. Whoever kills it before that is spared.
class SuicideAttack : public BaseAttack {
  DESCRIBED(SuicideAttack)

  float delaySuicide = 0;  // seconds until it stands still; firstDelay later it bursts
  // True: it hurts only its target, at the skill's rate. False: it leaves a bullet that has all of the unit's damage.
  bool isBoomTakeDamage = false;
  bool isCallBack = false;      // its end counts as a death
  bool isAcceleration = false;  // speeds up once, when an enemy is near
  float radiusAcceleration = 10;
  float valueAcceleration = 2;

  void InitHiddenStatsProjectile(ProjectileInfor&) override {}
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void onStep() override;
  virtual void OnDelaySuicide();
  virtual void OnSuicide();

 private:
  void UpdateSpeed();

  bool isAccelerated = false;
  ProjectileInfor _prInfo;
};
