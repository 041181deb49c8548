#pragma once

#include "battle/attacks/BaseAttack.h"

namespace engine {
class FixedJoint;
}

// Finishes a tank that has no more than a quarter of its health: four bites, each as large as that quarter.
class BiteAttack : public BaseAttack {
  DESCRIBED(BiteAttack)

  bool canBite = false;                                  // also holds its victim
  float biteTime = 1;                                    // seconds of the four bites
  std::vector<engine::Ref<engine::Collider>> listCol2D;  // parts that are solid again after the bite
  engine::Ref<engine::FixedJoint> fixedJoint2D;          // holds the victim

  void OnAutoAttack() override;
  void InitHiddenStatsProjectile(ProjectileInfor&) override {}
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  // For an animation: lets the victim go, with one more bite.
  void OnEndBite();
  void SetColPart(bool isTrigger, int gravity);

 private:
  void OnBite();
  void Bite();

  int dmg = 0;
};
