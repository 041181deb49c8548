#pragma once

#include "battle/control/AITank.h"

class BossShip;

// Thinks as a tank does, but leaves the way and the pace of the guns to its ship. It needs no screen to fire, and never
// gives up.
class AITankShip : public AITank {
  DESCRIBED(AITankShip)

  void Init(BaseCharacter& unit) override;
  void FixUpdateController() override;
  void ProceedAITank() override;

 protected:
  void AIMovement() override;
  void Fire() override;
  // The ship stays where it is: it would never come back to a tank that rises again.
  void OnWreck() override {}

 private:
  engine::Ref<BossShip> ship;
};
