#include "data/modes/ModeConfigs.h"

#include "engine/Random.h"

DESCRIBE(DungeonLevelConfig, void, equivalenceCampaignLevelMultiplier, maxGemReward, minRedGemReward, maxRedGemReward,
         baseRedGemDropRate)
DESCRIBE(SecretTreasureLevelConfig, void, baseGoldAmount, additionGoldPerLevel)
DESCRIBE(TowerOfTrialsLevelConfig, void, rewardLevel1, rewardLevel2, rewardLevel3, rewardLevel4, rewardLevel5,
         rewardLevel1Dark, rewardLevel2Dark, rewardLevel3Dark, rewardLevel4Dark, rewardLevel5Dark, rewardLevel1Light,
         rewardLevel2Light, rewardLevel3Light, rewardLevel4Light, rewardLevel5Light, rewardLevel1Neutral,
         rewardLevel2Neutral, rewardLevel3Neutral, rewardLevel4Neutral, rewardLevel5Neutral)
DESCRIBE(DmgHPLevelEvent, void, dmgInLevel, hpInLevel)
DESCRIBE(ConfigLevelEvent, void, listRewardLevel, dmgHPLevelEvent, dmgHPLevelEventBoss)
DESCRIBE(ListConfigLevelEvent, void, nameEvent, eventLevel, configLevelEvent)
DESCRIBE(BossSecretLevelConfig, void, listConfigEvent)
DESCRIBE(EventLevelConfig, void, bossSecretLevelConfig)

int SecretTreasureLevelConfig::ActualGoldDropForLevel() {
  return engine::Random::shared().whole(5000, 10000);
}
