#include "battle/units/BaseEnemy.h"

#include "battle/levels/LevelManager.h"
#include "data/tanks/CharacterManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/Numbers.h"

DESCRIBE(BaseEnemy, BaseTank)

void BaseEnemy::Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                            engine::Ref<BaseController> controller) {
  constexpr int MiniBossHealth = 5;
  const EEnemyType type = CharacterManager::Instance()->dbCharacter->GetEnemyType(dataUnit->type);
  // An enemy that revives is set up with the stats that it had, so they must not be scaled twice.
  if (type == EEnemyType::MiniBoss && unitStats != stats) {
    unitStats->health = engine::multiplySaturated(unitStats->health, MiniBossHealth);
    LevelManager::Instance()->SpawnWarning();
  }
  BaseTank::Initialized(std::move(unitStats), std::move(dataUnit), teamId, dicMove, controller);
}
