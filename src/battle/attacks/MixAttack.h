#pragma once

#include "battle/attacks/BaseAttack.h"

// Several skills fired as one. They share the damage.
class MixAttack : public BaseAttack {
  DESCRIBED(MixAttack)

  std::vector<engine::Ref<BaseAttack>> baseAttacks;

  void ResetAttack() override;
  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void InitCB(HitCallback callback) override;
  void InitHiddenStatsProjectile(ProjectileInfor&) override {}
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void OnMixAttack(bool autoCalculateFireDir, const ProjectileInfor& infor);  // each child gets a copy
  void ChangeTotalBullet(int amount, float shootDelay) override;
  void SetQualityVFX(EQuality quality) override;
};
