/*
 * Works out the effects that a drone gives at a level, and finds drones by id. ReturnHiddenStats
 * takes its amounts from ReturnValueHiddenStats, which pairs hiddenStats and addHS by index.
 */
#include "records/tables/DB_Drone.h"

#include "engine/At.h"

DESCRIBE(DB_Drone, void, name, id, rarity, pathLoad, iconDrone, pathLoadSke, nameSkill, iconSkill, keySkill, baseDamage,
         damageAddLv, hiddenStats, addHS, unlock, keyDesGotIt, lvUnlock, ads, listResourceIfHas)
DESCRIBE(DB_Drone_SO, void, db_Drones)
DESCRIBE(RequireLevelDrone, void, amount, type)
DESCRIBE(ConfigDrone, void, level, percentDefault, percentAdd, maxPercentAdd, require)
DESCRIBE(ConfigDroneMustFailed, void, minLevel, maxLevel, valueFailed)
DESCRIBE(ConfigSpawnRockInMode, void, type, percentSpawn, minAmount, maxAmount)
DESCRIBE(ConfigDroneSO, void, configDrones, configUpgradeFailed, PercentRockInMode)

HiddenStatsList DB_Drone::ReturnHiddenStats(int level) const {
  HiddenStatsList list;
  for (std::size_t i = 0; i < hiddenStats.size(); ++i) {
    // Copied before the amount changes, because the table's own effect must stay at level 1.
    HiddenStats effect = *hiddenStats[i];
    effect.amount = ReturnValueHiddenStats(level, i);
    list.push_back(std::make_shared<HiddenStats>(std::move(effect)));
  }
  return list;
}

float DB_Drone::ReturnValueHiddenStats(int level, std::size_t index) const {
  // Either list may be the shorter one: a missing entry counts as 0.
  const float amount = index < hiddenStats.size() ? hiddenStats[index]->amount : 0;
  const float growth = index < addHS.size() ? addHS[index] : 0;
  // Level 1 adds nothing; an amount of 5 with a growth of 0.5 gives 6.5 at level 4.
  return amount + growth * static_cast<float>(level - 1);
}

const DB_Drone* DB_Drone_SO::ReturnDBDrone(std::int16_t id) const {
  return engine::findBy(db_Drones, id, &DB_Drone::id);
}
