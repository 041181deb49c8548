#pragma once

#include "battle/bullets/Projectile.h"

// Passes through the ground, or runs along it, and hits what stands there.
class ProjectileIgnoreGround : public Projectile {
  DESCRIBED(ProjectileIgnoreGround)
  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void Colision() override;
  virtual void SetUpLayer();
  void onFrame() override;

 protected:
  engine::LayerMask layerDetect;

 private:
  bool IsInSoil() const;

  bool isBuried = false;
};
