#pragma once

#include "battle/bullets/Projectile.h"

// Bursts after a while, and one of several things comes out of it and flies on.
class RandomBullet : public Projectile {
  DESCRIBED(RandomBullet)

  float delaySpawn = 0;  // seconds
  std::vector<engine::TemplateRef> ObjectRandom;
  std::vector<float> dropPercent;  // the chance of each, as parts of 1; in what is left of 1, nothing comes out

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;

 private:
  engine::TemplateRef Draw() const;
  engine::Routine Spawn(engine::TemplateRef currentSpawn);
};
