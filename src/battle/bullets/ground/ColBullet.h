#pragma once

#include "battle/bullets/Projectile.h"

// Leaves burning patches: where it hits, and on its way if it can roll.
class ColBullet : public Projectile {
  DESCRIBED(ColBullet)

  int NumSpawn = 1;               // patches at the hit
  float _percentDmgBurn = 0.05f;  // the part of its damage that a patch has
  engine::TemplateRef PrefPrjSpawn;
  bool isCanRoll = false;
  engine::TemplateRef prefPrjRoll;  // left while it rolls
  float timeSpawn = 0.1f;           // seconds between two of those

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void onStep() override;
  void Colision() override;
  void Oncolision(engine::Collider& collider) override;

 private:
  void Roll();
  void SpawnOtherPrj(const engine::TemplateRef& patch);

  float countTimeSpawn = 0;
};
