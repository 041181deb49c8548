#pragma once

#include "battle/bullets/Projectile.h"

// Weaves up and down as it flies. When that is over, or it has found a target, it goes straight and gets faster.
class CurveBullet : public Projectile {
  DESCRIBED(CurveBullet)

  float curveTime = 0;      // seconds of weaving; 0: until it finds a target
  float magnitude = 10;     // its greatest speed up and down
  float amplitude = 10;     // radians of the wave a second,
  float randomPercent = 0;  // more or less by up to this part for each bullet
  bool canFindTarget = false;
  float findRadius = 10;
  float tTurn = 0.5f;     // the part of the way to its target's direction that it turns a step
  float multiVel = 1.5f;  // factor on its speed when it begins to go straight

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void onStep() override;

 private:
  void FindTarget();
  void Weave();
  void GoStraight();

  float currentCurveTime = 0;  // seconds left
  float randomValue = 0;
  bool onTarget = false;
  bool isLeaving = false;
  engine::Ref<engine::Object> target;
  engine::Ref<ICanTakeDamage> ictd;
};
