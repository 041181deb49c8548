#pragma once

#include "battle/attacks/BaseAttack.h"
#include "engine/animation/Tween.h"

// A thin line shows where it aims; then a beam burns the first thing in its way, tick by tick. It never misses.
class LaserAttack : public BaseAttack {
  DESCRIBED(LaserAttack)

  bool canTarget = false;  // swings onto the target that it has found by itself
  engine::Ref<engine::Line> lineRenderer;
  engine::Ref<engine::Line> halo;                 // may be missing; it lies around the beam
  engine::Ref<engine::Particles> PrefFXEndLaser;  // stands at the end of the beam
  engine::Ref<engine::Line> LrChannelling;        // the aiming line
  float channellingDuration = 0;                  // seconds of aiming
  float tick = 0.1f;                              // seconds
  float laserDuration = 2;                        // seconds; all ticks together do the skill's damage
  float maxLen = 100;

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void InitHiddenStatsProjectile(ProjectileInfor&) override {}
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void onStep() override;
  virtual int GetDamageLaser(const ProjectileInfor& infor) const;  // of one tick

 protected:
  float TickDamage(const ProjectileInfor& infor) const;

 private:
  void Interrupt() override;
  void ActiveLrChannelling();
  void DeactiveLrChannelling();
  void DeactiveLaser();
  void Beam();
  engine::Ref<engine::Collider> Stretch(engine::Line& line) const;

  engine::Ref<engine::Particles> fxEndLaser;  // under the level, so that the unit neither carries nor turns it
  bool activeLaser = false;
  int damage = 0;
  float timer = 0;
  float timerLaser = 0;
  engine::Tween tw_Lr;
};
