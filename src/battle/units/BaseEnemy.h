#pragma once

#include "battle/units/BaseTank.h"

// A tank of the enemy. Mini-bosses come with a warning and are hard to break.
class BaseEnemy : public BaseTank {
  DESCRIBED(BaseEnemy)

  void Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                   engine::Ref<BaseController> controller) override;
};
