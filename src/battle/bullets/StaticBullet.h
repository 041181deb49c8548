#pragma once

#include "battle/bullets/Projectile.h"

class PlayRigAnimation;

// Waits where it was put until an enemy is near, takes aim for a moment, and dives at it. Its picture points up.
class StaticBullet : public Projectile {
  DESCRIBED(StaticBullet)

  float detectRadius = 20;
  float delayJump = 1;                         // seconds of taking aim
  engine::Ref<PlayRigAnimation> rigAnimation;  // plays when it sets out
  engine::Ref<engine::Object> missleBullet;    // is shown then
  engine::TemplateRef FXLockTarget;            // marks its target

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  // Told once, however it ends.
  void InitOnDone(std::function<void()> onDone) { actionOnDone = std::move(onDone); }
  void onStep() override;
  void Explosding(const ICanTakeDamage* excluded, bool areaDamage) override;
  void onDestroyed() override { TellDone(); }

 private:
  void LockOn();
  void Home();
  void SetOut();
  void TellDone();

  engine::Ref<engine::Object> targetJump;
  bool onTarget = false;
  bool hasSetOut = false;
  bool isDone = false;
  std::function<void()> actionOnDone;
};
