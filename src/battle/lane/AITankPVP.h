#pragma once

#include "battle/control/AITank.h"

// The brain of every tank and tower in the lane battle, on both sides. It takes no orders: it drives toward the other
// base, keeps its distance, also from its comrades, and goes in close when its special skill is ready.
class AITankPVP : public AITank {
  DESCRIBED(AITankPVP)

  void Init(BaseCharacter& unit) override;

 protected:
  void AIMovement() override;
  bool FiresAtWrecks() const override { return true; }

 private:
  // The steps of its way, in this order. Each is taken only when none before it was.
  void KeepOff();
  void Approach();
  void EvenOut();

  void LookRound();
  bool IsAtFight();
  float Reach() const;
  bool HasTankWithin(float radius);
  void BackOff(float room);

  // How far away the nearest comrade is who belongs ahead or behind, in units. From the gap on, he is as good as none.
  float ahead = 0, behind = 0;
  double lastDrive = -1;  // when it was last under way
};
