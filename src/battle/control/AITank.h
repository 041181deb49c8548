#pragma once

#include "battle/control/BaseController.h"

class BaseTank;

namespace engine {
class Collider;
}

// The brain of every tank without a driver. It comes until it is near enough, backs off from what is too near, aims and
// fires, and once in its life shrinks back from a wreck. Left far behind, it gives up.
class AITank : public BaseController {
  DESCRIBED(AITank)

  void Init(BaseCharacter& unit) override;
  void UpdateController() override { ChangeAngleBarrelAI(); }
  void FixUpdateController() override;
  virtual void ProceedAITank();

 protected:
  virtual void AIMovement();
  virtual void AIAttack();
  virtual void Fire();
  virtual bool FiresAtWrecks() const { return false; }
  // Its target has become a wreck: the first time, the tank shrinks back.
  virtual void OnWreck();

  // The nearest collider of the other side within `radius` of the aim point.
  engine::Ref<engine::Collider> Hit(float radius);
  void InitAITank();
  void PlaceAimMarkers();
  void LiftOffGround();
  // Aims and fires, if it may. Answers at whom.
  engine::Ref<engine::Collider> NormalAttack();
  void ChangeAngleBarrelAI();
  bool ShrinkBack();

  engine::Ref<BaseTank> _baseTank;

 private:
  void InitAi(int dicMove);
  void StandOnTower();
  engine::Ref<engine::Collider> FindTarget();
  // Aims at the target, and says whether a shot is worth firing.
  bool Aim(const engine::Collider& target);
  void TrySpecialSkill(const engine::Collider& target);
  void OnAimBot();
  void ProceedTutorial();
  void AIMovementTutorial();
  void AIAttackTutorial();
  void CheckOutOfScreen();
  bool WaitsForPlayer() const;

  // The result of the last search for a target, with its time and radius.
  double lookTime = -1;
  float sight = 0;
  engine::Ref<engine::Collider> nearest;
  float distance = 0;
};

// Fires from beyond the screen too.
class AIBossGlobleAttack : public AITank {
  DESCRIBED(AIBossGlobleAttack)

  void ProceedAITank() override;
};
