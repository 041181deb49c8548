#pragma once

#include "battle/attacks/drones/Drone_Attack.h"

// The drone flies to the nearest enemy, turns to face it and fires. With nobody around it gives up, and is ready again
// three times sooner.
class Drone_NormalAttack : public Drone_Attack {
  DESCRIBED(Drone_NormalAttack)

  float timeStopDelay = 1;  // seconds that it looks for an enemy

  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void DontAutoMove() override;
  void OnStopShoot() override;

 private:
  void Search();
  void Chase();
  float TurnTo(float degrees);  // answers how many are left
  engine::Routine IELoopStopShoot();

  engine::Ref<BaseCharacter> baseCharNear;
  float countTimeStop = 0;
  engine::RoutineHandle corIELoopStopShoot;
};
