#pragma once

#include "battle/bullets/Projectile.h"

// Carries guns. It slides ahead at its height and fires them on the way, hitting nothing itself; or it flies as any
// bullet and fires them where it hits.
class ProjectileAttack : public Projectile {
  DESCRIBED(ProjectileAttack)

  bool attackOnInit = true;  // fires from the start while it slides along, not when it hits
  std::vector<engine::Ref<BaseAttack>> baseAttacks;
  float delayShoot = 0;  // seconds between two of them
  float firstDelay = 0;

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void onStep() override;
  void Oncolision(engine::Collider& collider) override;

 private:
  void Fire();

  engine::RoutineHandle corIEDelay;
};
