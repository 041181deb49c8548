#pragma once

#include "battle/bullets/Projectile.h"

// A shock that grows as it rushes along the ground, and bursts at the first target that it bumps into.
class GroundBullet : public Projectile {
  DESCRIBED(GroundBullet)

  float force = 20;  // its speed, in units a second
  float startScale = 0.1f;
  float endScale = 1;
  int dir = 1;  // the way it was fired; -1 the other way

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void onStep() override;
  void onTouch(const engine::Contact& contact) override;
  void OnExplosion() { exploding = true; }  // for its animation

 private:
  void Explode();
  int DamageAt(const engine::Collider& collider) const override;
  bool GroundDamage(const engine::Object&) const override { return true; }
};
