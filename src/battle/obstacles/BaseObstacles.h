#pragma once

#include "battle/units/BaseCharacter.h"

// A unit without a brain that is in the way. It stands, or drifts to the left in small steps within a band above the
// ground, and fires at whoever comes near. It doesn't count for the win, and leaves once the player has passed it.
class BaseObstacles : public BaseCharacter {
  DESCRIBED(BaseObstacles)

  float attackRange = 10;
  float stepDistance = 2;  // the longest drift to the left
  float minY = 2;          // the band, in units above the ground
  float maxY = 10;
  float delayMove = 1;    // seconds that it rests at each point
  float offsetSpawn = 0;  // how high it hangs above the ground that it is put on
  bool canRotate = false;
  float speedRotate = 1;  // degrees a second
  int rotDir = 1;

  engine::Vec2 firstTargetMove;  // where it drifts to

  void Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                   engine::Ref<BaseController> controller) override;
  void InitSkill() override;
  void Movement() override;
  void PlaySfxDeath() override;
  void TakeDamage(int damage, engine::Vec2 direction, float knockBack, bool isDps) override;
  std::optional<DataCBAttack> TakeDamage(ProjectileInfor& infor, engine::Vec2 direction, float knockBack,
                                         bool isDps) override;
  void onStep() override;

 private:
  void AIDrone();
  void AIMovement();
  void AIAttack();
  void RandomMove();
  bool ready2NextMove();
  engine::Vec2 RandomPos() const;
  bool OutOfZone() const;
  static engine::Vec2 PointGround(engine::Vec2 place);
  void CheckOutOffScrene();
  void RotateBody() const;
  float Limited(float knockBack) const;

  float timer = 0;  // seconds rested
};
