#pragma once

#include "battle/control/AITank.h"

// The brain of every tank and tower in the lane battle, on both sides. It takes no orders: it drives toward the other
// base, keeps its distance, also from the comrade before it, and goes in close when its special skill is ready.
class AITankPVP : public AITank {
  DESCRIBED(AITankPVP)

  void Init(BaseCharacter& unit) override;

 protected:
  void AIMovement() override;
  bool FaceWreck() override { return true; }

 private:
  bool HasTankWithin(float radius);
  void BackOff();
  void SlimBar() const;
  bool MakeRoom();
  bool HasComradeAhead(float distance) const;
};
