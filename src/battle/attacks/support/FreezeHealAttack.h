#pragma once

#include "battle/attacks/BaseAttack.h"

class AccumulationAttack;
class AmorTimeAttack;

// Once in its life, near its end, the unit freezes solid, heals, and bursts out of the ice again.
class FreezeHealAttack : public BaseAttack {
  DESCRIBED(FreezeHealAttack)

  float timeDuration = 3;                              // seconds
  engine::Ref<AmorTimeAttack> amorTimeAttack;          // protects it meanwhile
  engine::Ref<AccumulationAttack> accumulationAttack;  // is fired at the end
  engine::Ref<engine::Particles> ptcBoom;              // is played at the end
  float percentHPStart = 0.1f;                         // of its health, below which it freezes
  float percentHPEnd = 0.4f;                           // and which it has afterwards
  bool isHideWheel = false;

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;
  void OnAutoAttack() override {}

 private:
  void Interrupt() override;
  void OnHealthSet() override { CallFreezeHealth(); }
  void CallFreezeHealth();
  void FreezeHeal();
  engine::Routine WaitToOpenPtc();
  void Thaw();
  engine::Routine IE_EnableWheels(float seconds);
  void ShowWheels(bool shown);

  bool isCallFreeze = false;  // it has happened
  bool isFrozen = false;
  float countTime = 0;  // seconds frozen
  engine::RoutineHandle corIEWaitOpenPtc;
  ProjectileInfor projectileInfor;
};
