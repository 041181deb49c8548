#pragma once

#include "battle/attacks/BaseAttack.h"

// Raises a row of things from the ground under its target, and then a row of creatures. Both are placed as their
// templates are and act by themselves. An event of the unit's animation calls it; the shot only starts that animation.
class SummonMudAttack : public BaseAttack {
  DESCRIBED(SummonMudAttack)

  float width = 0;     // of the rows
  float distance = 0;  // between two copies of `bullet`
  engine::TemplateRef characterSpawn;
  int valueSpawnCharacter = 1;
  float timeFirstDelaySpawn = 0;  // seconds before the first creature,
  float timeDelaySpawn = 0;       // and between two

  std::vector<engine::Ref<engine::Object>> listBaseCharSpawn;  // the creatures of the last row

  void SetQualityVFX(EQuality) override {}  // its `bullet` is no projectile
  void CallSpaceAttack();
  void CallCharacter(engine::Vec2 from);
  static engine::Vec2 GetPointGround(engine::Vec2 position);

 private:
  engine::Routine IECallCharacter(engine::Vec2 from);

  engine::RoutineHandle corIECallCharacter;
};
