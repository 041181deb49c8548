#pragma once

#include "battle/units/BaseEnemy.h"

// A boss that never moves, and reaches the player wherever he is.
class BossFortress : public BaseEnemy {
  DESCRIBED(BossFortress)

  engine::Ref<BaseController> NewAI;  // its brain, whichever one it is offered

  void Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                   engine::Ref<BaseController> controller) override;
  void onStep() override;
  void RbMovement() override {}
  void MotorMovement() override {}
  void SetRangeAttack();
};
