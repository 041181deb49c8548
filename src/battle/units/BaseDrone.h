#pragma once

#include "battle/units/BaseCharacter.h"

// An escort that comes with its owner's template. It roams in a box beside the owner, fires in the owner's name at
// whatever comes near, and goes when the owner is gone.
class BaseDrone : public BaseCharacter {
  DESCRIBED(BaseDrone)

  engine::Ref<BaseCharacter> Owner;
  engine::Vec2 moveArea, offsetArea;            // the size of its box, and its middle from the owner
  engine::Vec2 moveAreaLeft, offsetAreaLeft;    // the box at position 0
  engine::Vec2 moveAreaRight, offsetAreaRight;  // and at position 1
  bool attack = false;                          // it never leans into its flight
  float moveSpeedOut = 0;                       // at least, when it has to catch up
  float attackRange = 20;
  float delayMove = 0.5f;  // seconds that it hovers at a waypoint
  float rotateForce = 0;   // degrees a second that it tilts

  void onStarted() override { TestInit(); }
  void TestInit();
  void Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                   engine::Ref<BaseController> controller) override;
  void InitSkill() override;
  void InitDrone(BaseCharacter& owner, int dronePos);

  void onFrame() override;
  void onStep() override;
  void RbMovement() override;
  bool onSigh(engine::Vec2 target) const;  // whether it lies above or below the box, or in it
  bool CheckOwnerIsDeath() const { return !Owner || Owner->IsDeath; }

 private:
  engine::Vec2 Middle() const;
  engine::Vec2 RandomPos() const;
  void RandomPosMove();
  void RandomMove();
  void RotationBody();

  engine::Vec2 currentMoveArea, currentOffsetArea;
  engine::Vec2 firstTargetMove, secondTargetMove;  // the waypoint that it flies to, and the one after
  float currentMoveSpeed = 0;
  float timer = 0;  // seconds hovered
  bool activeDrone = false;
  bool speedUp = false;
};
