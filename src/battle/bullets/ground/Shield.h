#pragma once

#include "battle/bullets/Projectile.h"

// A wall that grows where it is put and stands there for its lifetime. It swallows the other side's bullets, if its
// template says that it can take and absorb damage.
class Shield : public Projectile {
  DESCRIBED(Shield)

  float scaleDuration = 0.5f;
  engine::Easing easeScale = engine::Easing::InQuart;
  float startScale = 0;
  float minScale = 1;  // it grows to anything between these two
  float maxScale = 2;

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void onStep() override {}
};
