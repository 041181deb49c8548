#pragma once

#include "battle/bullets/ProjectileIgnoreGround.h"

// Rolls along the ground into what stands on it.
class RollGroundBullet : public ProjectileIgnoreGround {
  DESCRIBED(RollGroundBullet)

  bool isOffCol = false;         // no longer held by the ground once it has met something beyond the screen
  bool isRotate = false;         // the picture spins
  float speedRotateBullet = 20;  // full turns in its lifetime

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void Oncolision(engine::Collider& collider) override;
};
