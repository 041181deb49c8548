#pragma once

#include "battle/bullets/Projectile.h"

// Flies out, and once it is on the ground it runs back until its thrower catches it. It hits everyone in its way fully
// once, and a little whenever it touches them again.
class BoomerangBullet : public Projectile {
  DESCRIBED(BoomerangBullet)

  float radiusMeNear = 6;     // at which it is caught
  float a = 0;                // its speed back rises by this much a second while it is slow,
  float a1 = 0;               // then by this much a step,
  float veloMoveMax = 30;     // its top speed
  float percentDPS2 = 0.1f;   // the part of its damage that a further touch does,
  float timeTakeDPS2 = 0.5f;  // once in so many seconds
  float timeKeepDestroy = 3;  // seconds for which a target's wheels can hold it up

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void Colision() override;
  void Oncolision(engine::Collider& collider) override;
  void Explosding(const ICanTakeDamage*, bool) override {}

 private:
  void RunBack();
  void TouchAgain(ICanTakeDamage& target, engine::Collider& collider);
  void Hurt(ICanTakeDamage& target, ProjectileInfor infor);

  std::vector<engine::Ref<ICanTakeDamage>> listICTD;  // hit already
  bool isColGround = false;
  float veloMove = 0;
  float timeCountDPS = 0;
  float countTimeKeepDestroy = 0;
};
