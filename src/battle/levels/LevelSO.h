#pragma once

#include <memory>
#include <string>
#include <vector>

#include "records/DataTypeResource.h"
#include "records/enums/Battle.h"
#include "records/Stats.h"

struct DBLevelBossSecretSO;

// A group of enemies that enter one after the other. Authored, it says what to draw from; made for a battle, it holds
// the units and their numbers.
struct DataOneWave {
  DESCRIBED(DataOneWave)
  int numOfEnermy = 0;  // 0: there is no such group
  float delayStart = 0;
  float timeSpawn = 0;  // seconds between two of them
  std::vector<DataTypeResource> idEnemy;

  std::vector<DataTypeResource> SpawnEnemy;
  std::vector<Stats> stats;
};

struct DataObsWave {
  DESCRIBED(DataObsWave)
  DataTypeResource id;
  float offset = 0;

  Stats stats;
};

struct DataWave {
  DESCRIBED(DataWave)
  DataOneWave mainWave;
  DataOneWave subWave;  // weaker ones
  std::vector<DataObsWave> obs;
};

struct DataWaveLevel {
  DESCRIBED(DataWaveLevel)
  std::vector<DataWave> waves;
};

// How the battles of a mode look, and what comes in them.
struct DataThemeLevel {
  DESCRIBED(DataThemeLevel)
  std::string pathLoadModule;  // a folder of ground modules
  std::int16_t bgId = 0;
  std::int16_t groundId = 0;
  std::vector<DataWaveLevel> dataWaveLevel;
};

struct DataThemeDungeonLevel : DataThemeLevel {
  DESCRIBED(DataThemeDungeonLevel)
  std::vector<std::int16_t> backgroundId;  // of each floor
  DataWaveLevel bossDataWaveLevel;         // of the last floor
};

// Themes of the battles against a guild's boss.
struct DbLevelGuildBossSO {
  DESCRIBED(DbLevelGuildBossSO)
  std::vector<DataThemeLevel> data;

  const DataThemeLevel& GetDataThemeLevel(int level) const;
  static DataWaveLevel GetWaveData(std::int16_t bossId, int level);
};

// Where backgrounds, ground profiles and ground modules lie; levels name them by number.
struct DB_LevelSO {
  DESCRIBED(DB_LevelSO)
  std::vector<std::string> pathBackground;
  std::vector<std::string> pathGroundProfile;
  std::vector<std::string> pathAllModul;        // below Level/Modul/
  std::vector<std::int16_t> idModulCheckPoint;  // one of them closes the way to a boss
  std::vector<std::int16_t> idModulModuleBoss;  // in turn
  std::int16_t idModuleLimitRight = 0;
};

// What all modes fight against. The lists of a mode's waves are only drawn from: every battle gets waves of its own.
struct LevelSO {
  DESCRIBED(LevelSO)
  int bossPerLevel = 10;                                       // every so many campaign levels there is a boss
  std::vector<std::int16_t> ListIgnorSpawnModuleBossCampaign;  // bosses that don't come out of a gate
  std::vector<DataThemeDungeonLevel> dataThemeDungeonLevel;
  std::vector<DataThemeLevel> dataThemeSecretTreasureLevel;
  std::vector<DataThemeLevel> dataThemeDarkTowerLevel;
  std::vector<DataThemeLevel> dataThemeNeutralTowerLevel;
  std::vector<DataThemeLevel> dataThemeLightTowerLevel;
  std::vector<DataThemeLevel> dataThemeAllTowerLevel;
  std::vector<DataThemeLevel> dataThemeCommanderLevel;
  std::shared_ptr<DbLevelGuildBossSO> dataThemGuildBoss;
  std::shared_ptr<DBLevelBossSecretSO> dataThemeBossSecret;

  // Nothing for a mode or tower without themes.
  const DataThemeLevel* GetDataThemeLevel(int level, GameMode gameMode) const;
  const DataThemeLevel* GetTowerOfTrialsDataThemeLevel(ETowerType type) const;
  const DataWaveLevel* GetTowerOfTrialsDataWaveLevel(int level, ETowerType type) const;
  const DataThemeLevel& GetCommanderDataThemeLevel() const;  // one of them at random

  // Step 4 of a dungeon is its boss.
  static DataWaveLevel GetWaveDungeon(int level, int step, const DataThemeDungeonLevel& dataTheme);
  static DataWaveLevel GetWaveSecretTreasure(int level, const DataThemeLevel& dataTheme);
  static DataWaveLevel GetWaveTowerOfTrials(int level, const DataThemeLevel& dataTheme);

  // The campaign takes the first enemies of the list, as far as it goes; the other modes draw at random.
  static std::vector<DataTypeResource> GetRandomListIdEnermy(const std::vector<DataTypeResource>& listId, int amount);
};
