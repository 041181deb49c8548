#pragma once

#include "battle/attacks/strikes/FlameBreathAttack.h"

class PadController;

// The player's flame: it burns while the button is held, hotter and hotter, for `delay` seconds at most. Where the
// computer steers the tank, it burns for that long by itself.
class FlameBreathHoldAttack : public FlameBreathAttack {
  DESCRIBED(FlameBreathHoldAttack)

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;
  void onStep() override;
  void OnFlame(int shotDamage) override;
  void FlameGun() override;
  void StopFireDuration() override;

 private:
  engine::Ref<PadController> controller;
  float timeUpdate = 0;     // seconds of burning until it is hottest
  float damageDefault = 0;  // of a tick, as it was opened
  float countBurn = 0;      // seconds
};
