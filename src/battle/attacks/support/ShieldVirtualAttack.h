#pragma once

#include "battle/attacks/support/ShieldAutoAttack.h"

// A shield that is up from the start and breaks for good when its unit has lost enough health. It is there only when
// the skill lists an effect in `hiddenStatsInAttack`.
class ShieldVirtualAttack : public ShieldAutoAttack {
  DESCRIBED(ShieldVirtualAttack)

  engine::Ref<engine::Particles> ptcShieldBreak;
  float valueBreak = 0.7f;  // of its health, below which it breaks

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnShoot(bool, ProjectileInfor&) override {}
  void onStep() override {}

 private:
  void OnHealthSet() override { CheckShield(); }
  void CheckShield();
  void BreakShield();

  bool isBreakShield = false;
};
