#pragma once

#include "battle/units/BaseCharacter.h"

class Tower;
class VFXTank;

namespace engine {
class Collider;
class Line;
class Particles;
class WheelJoint;
}

// Everything that rolls: it turns the drive of -1, 0 or 1 into motors and push, keeps itself upright, aims its gun at a
// point and lets its brain think. Forward is where it faces: for the enemy's side that is to the left.
class BaseTank : public BaseCharacter {
  DESCRIBED(BaseTank)

  std::vector<engine::Ref<engine::WheelJoint>> wheels;
  std::vector<engine::Ref<engine::Collider>> colParts;  // all but the first are on the wheels' layer
  float moterSpeed = 100;
  float torque = 50;
  float speedTrack = 2;
  std::vector<engine::Ref<engine::Line>> LrsTrack;
  float lean = 0.5f;                        // how far it may tilt, as the z of its rotation's quaternion
  engine::Ref<engine::Object> TargetShoot;  // the aim point of the gun
  float speedUpBarrel = 75;                 // of the aim point, units a second
  float maxY = 4;                           // its range, from where it stood at set-up
  float minY = -4;
  engine::Ref<engine::Particles> FXDirt;
  engine::Ref<VFXTank> vfxTank;
  engine::Ref<engine::Object> AimBotPoint;
  engine::Ref<engine::Object> RootBarrel;
  int atkAnimBot = 3;
  float attackRange = 45;   // distance at which the computer attacks
  float maxRangeMove = 35;  // distance at which it stops coming closer
  float minRangeMove = 20;  // distance below which it backs off
  float fallBackDuration = 3;
  float computerPace = 1;  // factor on its pace when the computer drives it
  engine::Ref<Tower> tower;

  engine::Vec2 OriginalTarget;
  float calMaxY = 0;
  float calMinY = 0;
  float currentY = 0;
  bool barrelUp = false;
  bool barrelDown = false;
  bool canChangeBarrel = false;
  int currentAtkAnimBot = 0;
  engine::Vec2 currentTarget;
  engine::Vec2 targetBarrel;
  bool isBack = false;
  float veloLimit = 1;     // factor on the top speed
  float ownMoveSpeed = 0;  // what `moveSpeed` is without the effects of equipment
  bool isTuned = false;    // a brain has set its ranges and its pace

  void Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                   engine::Ref<BaseController> controller) override;
  void InitParts() override;
  void InitVFXTank() override;
  void SetAllLayer(ETeam team) override;
  void InitSkill() override;
  std::string_view DefaultBrain() const override;
  void SpawnDrone() override;
  void ModifyStats(const ModifyRate& rate) override;
  void SetQuality(EQuality quality) override;
  void SetGravityScale(float factor) override;

  void Death(bool destroyOnDeath, int stateDeath) override;
  void PlaySfxDeath() override;
  void OnTankShoot() override;

  void RbMovement() override;
  void MotorMovement() override;
  void MoveLeft() override;
  void MoveRight() override;
  void StopMove() override { horizontalMove = 0; }
  void FreezeMove() override;
  void UnFreezeMove() override;
  void Balance() override;

  void InitBarrel() override;
  void BarrelUp() override;
  void BarrelDown() override;
  void BarrelStop() override { barrelUp = barrelDown = false; }
  engine::Ref<engine::Object> GetBarrel() override { return TargetShoot; }
  void TargetBarrelY(float y) override;
  void ChangeTargetBarrel(float percentY) override;

  void onStep() override;
  void onFrame() override;
  virtual void MovingTrack();
  float MostSpeed() const;  // units a second
  virtual void LimitMoveSpeed();
  virtual void KeyBoardControl() {}
  virtual void GunRecoil() {}
  virtual void DropRes(engine::Vec2 place);
  void DeathAI(int stateDeath);
  void PlaySfxDeathAI();
  void OnTankShootAI();  // counts through its shot animations
  void InitSkillAI();
  void Accelerate(float factor);  // for good, and without rearing up
  void DriveOff();                // the battle is won: it leaves the field, whatever its brain says
  // The skin of the latest skill that a tank of this level has, if its figure has such a skin.
  void SetSkinTank(engine::Skeleton& skeleton, const DataUnit& unit);

 protected:
  void FindParts() override;
  // For bodies without driven wheels: their speed is set, not pushed. `way` is -1, 0 or 1.
  void KeepPace(float way);

 private:
  bool isComputerEnemy() const;  // an enemy that the computer drives; the commander mode has none
  float Hurry() const { return ownMoveSpeed > 0 ? slowPercent * moveSpeed / ownMoveSpeed : slowPercent; }
  void InitLrsTrack();
  void SlowDown();
  void Drive();
  void StatusDirt();

  bool drivesOff = false;
  std::vector<engine::Vec2> wheelPlaces;  // where the wheels stood before their springs gave way
};
