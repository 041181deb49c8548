#pragma once

#include <vector>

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
  // A tank of the own side nearby.
  struct Comrade {
    float ahead;  // units; negative when he is behind
    int side;     // where he belongs; 1: ahead, -1: behind
  };

  bool HasTankWithin(float radius);
  void BackOff(float room);
  void LookRound();
  float Room(int side) const;  // 1: ahead, -1: behind

  std::vector<Comrade> comrades;  // when it looked last
};
