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
  // Where a tank backs away from a wreck, the ship stays: it would never come back to one who rises again.
  bool FaceWreck() override { return false; }

 private:
  engine::Ref<BossShip> ship;
};
