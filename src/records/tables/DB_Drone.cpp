#include "records/tables/DB_Drone.h"

DESCRIBE(DB_Drone, void, name, id, rarity, pathLoad, iconDrone, pathLoadSke, nameSkill, iconSkill, keySkill, baseDamage,
         damageAddLv, hiddenStats, addHS, unlock, keyDesGotIt, lvUnlock, ads, listResourceIfHas)
DESCRIBE(DB_Drone_SO, void, db_Drones)
DESCRIBE(RequireLevelDrone, void, amount, type)
DESCRIBE(ConfigDrone, void, level, percentDefault, percentAdd, maxPercentAdd, require)
DESCRIBE(ConfigDroneMustFailed, void, minLevel, maxLevel, valueFailed)
DESCRIBE(ConfigSpawnRockInMode, void, type, percentSpawn, minAmount, maxAmount)
DESCRIBE(ConfigDroneSO, void, configDrones, configUpgradeFailed, PercentRockInMode)
