/*
 * Shows one randomly picked look from box after the base set-up, and releases its item after the
 * base class has handled the death. Both box and dropItem have to be filled in beforehand.
 */
#include "battle/obstacles/BoxObstacles.h"

#include "battle/drops/ItemDrop.h"
#include "engine/Random.h"

DESCRIBE(BoxObstacles, BaseObstacles, box, dropItem)

void BoxObstacles::Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                               engine::Ref<BaseController> controller) {
  BaseObstacles::Initialized(std::move(unitStats), std::move(dataUnit), teamId, dicMove, controller);
  engine::Random::shared().oneOf(box)->show();
}

void BoxObstacles::Death(bool destroyOnDeath, int stateDeath) {
  BaseObstacles::Death(destroyOnDeath, stateDeath);
  dropItem->DropItem();
}
