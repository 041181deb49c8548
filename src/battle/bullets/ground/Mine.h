#pragma once

#include "battle/bullets/Projectile.h"

// Lies still until a unit of the other side is within its radius. Then it flashes red, and a moment later it hits what
// is in its box.
class Mine : public Projectile {
  DESCRIBED(Mine)

  float delayExplosion = 0.5f;  // seconds of flashing

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void onStarted() override { Arm(); }
  void onStep() override;
  bool IsTriggered() const { return activeMine; }

 private:
  void Arm();
  engine::Routine GoOff();

  engine::LayerMask layerDetect;
  bool activeMine = false;  // somebody has come
};
