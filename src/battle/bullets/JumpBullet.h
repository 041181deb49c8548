#pragma once

#include "battle/bullets/Projectile.h"

// Leaps from one enemy on the screen to the next, nearest first, and is weaker with every leap.
class JumpBullet : public Projectile {
  DESCRIBED(JumpBullet)

  int jumpCount = 3;           // the most that it hits
  float reducPercent = 0.25f;  // the part of its first damage that each leap takes off
  float Mul = 1;               // how many screens wide and high it searches

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void onStep() override;

 protected:
  virtual void SetOut() { FindingTarget(); }
  // Whether anybody is on the screen. Those that it has hit stay behind it.
  bool FindingTarget();

 private:
  struct Leap {
    engine::Ref<ICanTakeDamage> target;
    engine::Ref<engine::Object> aim;
    float distance = 0;
  };
  void MoveToTarget();
  void Arrive(ICanTakeDamage& target);
  void End();

  std::vector<Leap> listTarget;
  int currentJumpCount = 0;
  int originalDmg = 0;
  bool hasEnded = false;
};
