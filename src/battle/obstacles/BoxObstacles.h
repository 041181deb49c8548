#pragma once

#include "battle/obstacles/BaseObstacles.h"

class BoxDropItem;

// A box with something in it for whoever breaks it.
class BoxObstacles : public BaseObstacles {
  DESCRIBED(BoxObstacles)

  std::vector<engine::Ref<engine::Object>> box;  // its looks, all hidden; one is shown
  engine::Ref<BoxDropItem> dropItem;

  void Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                   engine::Ref<BaseController> controller) override;
  void Death(bool destroyOnDeath, int stateDeath) override;
};
