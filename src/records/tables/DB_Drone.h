#pragma once

#include "records/DataResource.h"
#include "records/enums/Equipment.h"
#include "records/HiddenStats.h"

// How a drone can be unlocked.
ENUM(TypeUnlockDrone, Text = 0, WatchAds, Move, IAP)

struct DB_Drone {
  DESCRIBED(DB_Drone)
  std::string name;
  std::int16_t id = 0;
  ERarity rarity = ERarity::Common;
  std::string pathLoad;  // in battle
  std::string iconDrone;
  std::string pathLoadSke;  // its skeleton alone, below "Rig/Drone/"
  std::string nameSkill;
  std::string iconSkill;
  std::string keySkill;  // text key
  int baseDamage = 500;
  std::vector<std::int16_t> damageAddLv;  // for each level; the last one repeats
  HiddenStatsList hiddenStats;            // of its tank, at level 1
  std::vector<float> addHS;               // what each level adds to each of those effects
  TypeUnlockDrone unlock = TypeUnlockDrone::Text;
  std::string keyDesGotIt;
  std::int16_t lvUnlock = 0;
  std::int16_t ads = 0;  // for WatchAds
  std::vector<DataResource> listResourceIfHas;

  // What it gives its tank at a level.
  HiddenStatsList ReturnHiddenStats(int level) const;
  float ReturnValueHiddenStats(int level, std::size_t index) const;
};

struct DB_Drone_SO {
  DESCRIBED(DB_Drone_SO)
  std::vector<DB_Drone> db_Drones;

  const DB_Drone* ReturnDBDrone(std::int16_t id) const;  // nothing when there is none
};

struct RequireLevelDrone {
  DESCRIBED(RequireLevelDrone)
  int amount = 0;
  DataTypeResource type;
};

// The step from a level to the next one: its chance in percent, which grows with every try, and its price.
struct ConfigDrone {
  DESCRIBED(ConfigDrone)
  std::int16_t level = 0;
  std::int16_t percentDefault = 0;
  std::int16_t percentAdd = 0;
  std::int16_t maxPercentAdd = 0;
  std::vector<RequireLevelDrone> require;
};

// Levels in which some tries must fail first.
struct ConfigDroneMustFailed {
  DESCRIBED(ConfigDroneMustFailed)
  std::int16_t minLevel = 0;
  std::int16_t maxLevel = 0;
  std::int16_t valueFailed = 0;
};

// A stone that the ship mode gives.
struct ConfigSpawnRockInMode {
  DESCRIBED(ConfigSpawnRockInMode)
  DataTypeResource type;
  float percentSpawn = 0;
  int minAmount = 0;
  int maxAmount = 0;
};

struct ConfigDroneSO {
  DESCRIBED(ConfigDroneSO)
  std::vector<ConfigDrone> configDrones;
  std::vector<ConfigDroneMustFailed> configUpgradeFailed;
  std::vector<ConfigSpawnRockInMode> PercentRockInMode;  // the first is given when no other is
};
