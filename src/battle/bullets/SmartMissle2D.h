#pragma once

#include "battle/bullets/SmartMissle.h"

// A missile that bends its flight toward the nearest enemy.
class SmartMissle2D : public SmartMissle {
  DESCRIBED(SmartMissle2D)

  bool changeSpeedAtTime = false;  // speeds up near its target
  float timeChange = 0.7f;         // closeness to the target from which it speeds up
  float multipleSpeed = 1;         // factor on its speed at each step

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;

 private:
  engine::Ref<engine::Object> findNewTarget() override;
  bool isWithinRange(engine::Vec2 place) const override;
  void goToTarget() override;

  std::size_t indexInfluence = 0;
};
