#pragma once

#include "battle/units/BaseCharacter.h"

// Crosses the battle from right to left at one height, and is gone when it has left the screen.
class BasePlane : public BaseCharacter {
  DESCRIBED(BasePlane)

  float offsetSpawn = 0;  // how high it flies above the ground that it is put on
  engine::Vec2 pointMove;

  void Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                   engine::Ref<BaseController> controller) override;
  void InitSkill() override;
  void Movement() override;
  void onStep() override;

 protected:
  void FlyTo(engine::Vec2 place);

 private:
  void CheckOutOffScrene();
};
