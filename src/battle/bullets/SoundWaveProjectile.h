#pragma once

#include "battle/bullets/ProjectileIgnoreGroundAndEnemy.h"

// A wave that goes through everyone, growing and fading as it flies.
class SoundWaveProjectile : public ProjectileIgnoreGroundAndEnemy {
  DESCRIBED(SoundWaveProjectile)

  float valueScale = 5;  // the scale of its picture, and of its box,
  float timeScale = 3;   // after so many seconds; it goes on growing
  bool isFade = true;

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void onStep() override;

 private:
  void Grow();

  float baseScale = 1;
  engine::Vec2 sizeDetectDefault;
};
