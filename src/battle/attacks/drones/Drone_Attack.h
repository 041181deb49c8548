#pragma once

#include "battle/attacks/MixAttack.h"
#include "engine/Delay.h"

class BaseDroneTank;

// What a drone does at its button: it leaves its place beside the tank, fires all its child skills at once, and comes
// back. Each child gets the whole damage. This kind hangs still, and fires only when its animation calls `Shoot`.
class Drone_Attack : public MixAttack {
  DESCRIBED(Drone_Attack)

  float timeAttack = 3;                // real seconds from the volley until it follows its tank again
  engine::Vec2 offsetAttack{-10, 10};  // from its target, for the kinds that have one
  float firstDelayAnimEnd = 0;         // seconds from the start of `animationNameEnd` to the volley

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;
  void onStep() override;

  virtual void PlayAnimationEnd();
  virtual void DontAutoMove() {}  // each physics step while it doesn't follow its tank
  virtual void Shoot();           // only the first call after a press fires
  virtual void ShootAttack();
  virtual void OnStopShoot();
  engine::Vec2 PosMoveAttack(engine::Vec2 target) const { return target + offsetAttack; }

 protected:
  // One physics step toward `goal`, which takes the part `rate` of the way in a second.
  void Glide(engine::Vec2 goal, float rate);

  engine::Ref<BaseDroneTank> baseDrone;

 private:
  engine::Routine IEWaitToAnimEnd();

  ProjectileInfor projectile;
  bool isAttacked = false;  // it has a shot to fire
  engine::Delay twDelay;    // brings it back when it never gets to fire
  engine::RoutineHandle corIEAnimEnd;
};
