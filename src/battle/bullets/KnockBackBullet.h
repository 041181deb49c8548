/*
 * Adds a range limit and its own choice of target to ProjectileIgnoreGround; vtPosFirst, set in
 * Init, is the point from which onStep measures the range.
 */
#pragma once

#include "battle/bullets/ProjectileIgnoreGround.h"

// Pushes whom it hits, and flies only so far.
class KnockBackBullet : public ProjectileIgnoreGround {
  DESCRIBED(KnockBackBullet)

  float distanceMove = 50;

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void onStep() override;
  void Colision() override;
  void Explosding(const ICanTakeDamage* excluded, bool areaDamage) override;

 private:
  engine::Vec2 vtPosFirst;
};
