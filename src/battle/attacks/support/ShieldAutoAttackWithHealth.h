#pragma once

#include "battle/attacks/support/ShieldAutoAttack.h"

// A shield that goes up when its unit's health has fallen far enough, and stays.
class ShieldAutoAttackWithHealth : public ShieldAutoAttack {
  DESCRIBED(ShieldAutoAttackWithHealth)

  float percentHPEnable = 0.3f;  // of its health, below which it goes up

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnShoot(bool, ProjectileInfor&) override {}
  void onStep() override {}
  void ActiveShield() override;
  void DeatctiveShield() override;

 private:
  void OnHealthSet() override { CheckHPToShield(); }
  void CheckHPToShield();

  bool isActiveShield = false;
};
