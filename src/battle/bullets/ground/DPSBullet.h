#pragma once

#include "battle/bullets/Projectile.h"

// A burning patch. It hurts what stands in it again and again, until its time is over. A bullet of its own side that
// flies through can make it flare up.
class DPSBullet : public Projectile {
  DESCRIBED(DPSBullet)

  float tick = 0.1f;   // seconds between two burns, each with that part of the damage
  float endScale = 5;  // of the effects, which grow at the start
  float scaleDuration = 0.5f;
  engine::Easing easeScale = engine::Easing::OutQuart;
  bool isChangeFire = false;  // can flare up
  engine::Ref<engine::Particles> FXChangeFire;
  float valueFire = 1.5f;  // factor on the damage once it has flared up

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void Oncolision(engine::Collider& collider) override;
  void onTouch(const engine::Contact& contact) override;

 private:
  void Grow(const engine::Ref<engine::Particles>& fire);

  float timer = 0;
  int dmg = 0;
  bool isChanged = false;
};
