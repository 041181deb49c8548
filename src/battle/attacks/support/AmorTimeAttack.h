#pragma once

#include "battle/attacks/BaseAttack.h"

// Armour for a few seconds, whenever it is fired. Fired again, its time starts anew.
class AmorTimeAttack : public BaseAttack {
  DESCRIBED(AmorTimeAttack)

  float dmgReduce = 0.8f;  // the part of every hit that the unit then takes
  float timeDuration = 3;  // seconds
  engine::Ref<engine::Particles> FXImmotarl;

  void OnShoot(bool, ProjectileInfor&) override { SetImmortalTime(); }
  void OnAutoAttack() override {}
  void SetImmortalTime();

 private:
  void Interrupt() override { SetActiveFX(false); }
  engine::Routine IEImmortalTime();
  void SetActiveFX(bool plays);

  engine::RoutineHandle corIEImmortalTime;
};
