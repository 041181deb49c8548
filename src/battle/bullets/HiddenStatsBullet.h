#pragma once

#include "battle/bullets/Projectile.h"

// A bullet with effects of its own for whom it hits, such as poison or frost. A kind that the shot has already stays.
class HiddenStatsBullet : public Projectile {
  DESCRIBED(HiddenStatsBullet)

  HiddenStatsList hiddenStats;

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
};
