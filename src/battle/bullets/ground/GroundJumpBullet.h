#pragma once

#include "battle/bullets/Projectile.h"

// A bomb that hops along the ground and bursts at every landing, hardest at its middle. On its way it hits nobody.
class GroundJumpBullet : public Projectile {
  DESCRIBED(GroundJumpBullet)

  engine::Easing eJump = engine::Easing::Linear;
  float JumpDistance = 40;   // of one hop
  std::vector<float> JumpP;  // the height of each hop

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void onStep() override {}
  void Oncolision(engine::Collider& collider) override;
  void Explosding(const ICanTakeDamage* excluded, bool areaDamage) override;

 private:
  void OnJump();
  void Jump(float jumpPower, int jumpNum, float duration, std::function<void()> onLanded);
  engine::Vec2 PointJump() const;
  void Land();
  int DamageAt(const engine::Collider& collider) const override;
  bool GroundDamage(const engine::Object&) const override { return true; }

  std::size_t CurrentJumpCount = 0;
};
