#pragma once

#include "battle/units/BasePlane.h"

// Hops about in the upper right quarter of the screen, and stays for a moment wherever it can fire at the player. Its
// template gives it the brain that keeps it flying.
class FighterPlane : public BasePlane {
  DESCRIBED(FighterPlane)

  float rotateForce = 50;                   // degrees a second that it rolls on its way
  engine::Ref<engine::Object> BarrelPoint;  // the gun points at this
  engine::Ref<engine::Object> BarrelRot;    // the gun turns about this
  float multipleRandom = 2;                 // how far it aims beside the player at most
  float stay = 1.5f;                        // seconds

  engine::Vec2 currentTargetMove;
  engine::Vec2 originalMove;  // where it was when it chose its next place
  float timer = 0;            // seconds that it has stayed

  void Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                   engine::Ref<BaseController> controller) override;
  void InitController(engine::Ref<BaseController> controller) override;
  void Movement() override {}
  void InitMove();
  void RandomMove();  // each physics step
  void AIMove() { RandomMove(); }
  void MoveOut() { InitMove(); }
  bool OnSigh() const;

 private:
  static engine::Vec2 RandomPos();
  void RotationMove();
  void LookAtPlayer();
  void BarrelForcusPlayer(const BaseCharacter& player);
};
