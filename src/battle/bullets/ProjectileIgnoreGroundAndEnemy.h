#pragma once

#include "battle/bullets/ProjectileIgnoreGround.h"

// Goes through everyone: it hits each target in its way once and flies on until its time is over.
class ProjectileIgnoreGroundAndEnemy : public ProjectileIgnoreGround {
  DESCRIBED(ProjectileIgnoreGroundAndEnemy)

  void Colision() override;
  void Oncolision(engine::Collider& collider) override;
  void Explosding(const ICanTakeDamage* excluded, bool areaDamage) override;

 private:
  std::vector<engine::Ref<ICanTakeDamage>> listEnemyTakeDamage;
  bool isExploDifChar = false;  // it has burst on something that can't be hurt; that happens once
};
