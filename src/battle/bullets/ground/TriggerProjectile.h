#pragma once

#include "battle/bullets/Projectile.h"

// Slides along the ground through everyone, and hits each once as they come into its trigger.
class TriggerProjectile : public Projectile {
  DESCRIBED(TriggerProjectile)

  float delayStart = 0;  // seconds before it slides

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void onStep() override;
  void onTouch(const engine::Contact& contact) override;
  void Oncolision(engine::Collider& collider) override;
  void Explosding(const ICanTakeDamage* excluded, bool areaDamage) override;

 private:
  int DamageArea(const BaseCharacter&, int damage) const override { return damage; }

  std::vector<engine::Ref<ICanTakeDamage>> canTakeDamages;  // met already
};
