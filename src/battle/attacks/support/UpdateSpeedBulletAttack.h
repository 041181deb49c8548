#pragma once

#include "battle/attacks/BaseAttack.h"

// Fires nothing, but makes other skills of its unit ready sooner.
class UpdateSpeedBulletAttack : public BaseAttack {
  DESCRIBED(UpdateSpeedBulletAttack)

  std::vector<engine::Ref<BaseAttack>> baseAttacks;
  bool isPercent = true;
  float valueUpdate = 1;  // a part of their cooldown, or seconds

  void ResetAttack() override;
  void InitUnlockAttack(bool value) override;
  void OnShoot(bool, ProjectileInfor&) override {}
  void OnAutoAttack() override {}

 private:
  bool hasUpdated = false;
};
