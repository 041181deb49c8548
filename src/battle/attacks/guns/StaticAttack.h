#pragma once

#include "battle/attacks/BaseAttack.h"

class StaticBullet;

// Keeps a few bullets waiting at its fire point. They find their targets themselves, and each that is done is replaced.
class StaticAttack : public BaseAttack {
  DESCRIBED(StaticAttack)

  int maxBullet = 0;

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  // Bullets that are made from now on carry the whole of this shot.
  void OnShoot(bool, ProjectileInfor& infor) override { fired = infor; }
  void ChangeTotalBullet(int, float) override {}  // they are no volley that could share its damage with one more
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void onFrame() override { SpawnStaticBullet(); }

 private:
  void Interrupt() override;
  void SpawnStaticBullet();

  std::vector<engine::Ref<StaticBullet>> listStaticBullet;
  float currentDelay = 0;  // seconds left in which missing bullets are made
  std::optional<ProjectileInfor> fired;
};
