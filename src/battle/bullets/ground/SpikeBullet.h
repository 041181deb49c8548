#pragma once

#include "battle/bullets/Projectile.h"

// A thorn that grows out of the ground, a little differently each time, and stings what comes into it.
class SpikeBullet : public Projectile {
  DESCRIBED(SpikeBullet)

  float endScale = 5;
  float scaleDuration = 0.5f;
  float scaleDelay = 0.5f;
  engine::Easing easeScale = engine::Easing::OutQuart;

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void Oncolision(engine::Collider&) override {}
  void onTouch(const engine::Contact& contact) override;

 private:
  engine::Ref<ICanTakeDamage> ictd;  // the last one stung
};
