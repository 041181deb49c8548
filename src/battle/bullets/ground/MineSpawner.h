#pragma once

#include "battle/bullets/Projectile.h"

// Is thrown, hits nobody, and leaves a mine where its trigger meets the ground.
class MineSpawner : public Projectile {
  DESCRIBED(MineSpawner)

  engine::TemplateRef mine;

  void onStep() override;
  void onTouch(const engine::Contact& contact) override;
};
