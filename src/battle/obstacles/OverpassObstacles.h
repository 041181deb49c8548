#pragma once

#include "battle/obstacles/BaseObstacles.h"

class SuspensionBridge;

// Holds up a bridge over a hollow in the road. When it is destroyed, the bridge falls with whoever is on it.
class OverpassObstacles : public BaseObstacles {
  DESCRIBED(OverpassObstacles)

  engine::Ref<SuspensionBridge> suspensionBridge;

  void Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                   engine::Ref<BaseController> controller) override;
  void Death(bool destroyOnDeath, int stateDeath) override;
  void InitOverpass();

 private:
  engine::Routine IE_SpawnBridge(float delay);

  bool initDone = false;
};
