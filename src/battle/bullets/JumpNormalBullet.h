#pragma once

#include "battle/bullets/JumpBullet.h"

// Flies as any bullet until it touches something; from there it leaps.
class JumpNormalBullet : public JumpBullet {
  DESCRIBED(JumpNormalBullet)

  void onStep() override;
  void Oncolision(engine::Collider& collider) override;

 private:
  void SetOut() override {}
};
