/*
 * Copies settings into plain fields when the run starts, and reads the growth tables of enemies
 * and bosses from JSON. A setting that changes later doesn't reach its field until the setter is
 * called again.
 */
#include "data/ConfigStats.h"

#include <nlohmann/json.hpp>

#include "data/modes/CommanderLevelConfig.h"
#include "data/modes/GachaConfig.h"
#include "data/modes/MinigameConfig.h"
#include "data/modes/ModeConfigs.h"
#include "engine/Log.h"
#include "records/Clamped.h"
#include "records/tables/RewardCamnpainSO.h"

DESCRIBE(ConfigStats, engine::Component, dungeonLevelConfig, secretTreasureLevelConfig, towerOfTrialsLevelConfig,
         commanderLevelConfig, minigameConfig, gachaConfig, _eventLevelConfig, dbRewardCamnpain, levelABTest,
         stepUpgradeGold)

void ConfigStats::onStarted() {
  SetControllerType();
  SetSlerpValueChangeBarrel();
  SetGenMapType();
  SetTypeSpawnItem();
  SetConfigStatsEnemyBoss(cfStatsEnemyBoss);
}

void ConfigStats::SetSlerpValueChangeBarrel() {
  // The cast comes before the division, or 10 / 100 would be cut to 0. A setting of 10 gives 0.1,
  // 0 gives 0.01 and 250 gives 1.
  SlerpValueChangeBarrel = std::clamp(static_cast<float>(cfSlerpValueChangeBarrel()) / 100, 0.01f, 1.0f);
}

void ConfigStats::SetConfigStatsEnemyBoss(const std::string& config) {
  if (config.empty()) return;
  try {
    // Parsed before the text is kept: if this throws, both the old tables and the old setting
    // remain.
    DbStatsEnemyNBoss = engine::fromJson<DB_StatsEnemyNBoss>(engine::parseJson(config, "cf_stats_enemyboss"));
    cfStatsEnemyBoss = config;
  } catch (const std::exception& error) {
    engine::Log::error(std::string("CheckErr: Config cf_stats_enemyboss Err = ") + error.what());
  }
}

std::string ConfigStats::GetDbLevelCampain() const {
  return Clamped(levelABTest, cfDB_Level);
}

ConfigStats::BattleConfig ConfigStats::GetConfig() {
  // Percent becomes a factor: 180 gives 1.8.
  return {.MoveBackwardRate = static_cast<float>(cfMoveBackwardRate()) / 100,
          .MoveForwardRate = static_cast<float>(cfMoveForwardRate()) / 100,
          .CfShowBanner = cfShowBanner,
          .CfLevelShowAdsFull = cfLevelShowAdsFull};
}
