#pragma once

#include "battle/units/BaseCharacter.h"

// The drone that a tank takes into battle. It keeps to its place behind and above the tank, can't be hurt, and goes
// when its tank is gone.
class BaseDroneTank : public BaseCharacter {
  DESCRIBED(BaseDroneTank)

  engine::Vec2 moveArea{2, 5};      // of the box in which it picks where to hover
  engine::Vec2 offsetArea{-5, 10};  // the middle of that box, from its tank
  float disNeedSpeed = 5;           // it hurries when it is farther behind than this
  bool isAutoMove = true;

  engine::Ref<BaseCharacter> Owner;

  void SetOwner(BaseCharacter& owner) { Owner = &owner; }
  void Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                   engine::Ref<BaseController> controller) override;
  void InitSkill() override;
  void RbMovement() override;
  void onStep() override;
  void TakeDamage(int, engine::Vec2, float, bool) override {}
  std::optional<DataCBAttack> TakeDamage(ProjectileInfor&, engine::Vec2, float, bool) override { return std::nullopt; }

  void SpawnPosMove(bool onlyX);
  void OnShootDrone() { Attack(0); }
  bool CheckOwnerIsDeath() const { return !Owner || Owner->IsDeath; }

 private:
  void InitDrone();
  void CheckMove();
  engine::Vec2 RandomPos(bool onlyX) const;

  bool activeDrone = false;
  engine::Vec2 posMove;
  float distanceMove = 0;  // the distance to its hovering place when that was chosen
  float moveSpeedUp = 1;
};
