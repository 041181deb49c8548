/*
 * Lists the fields of the campaign rewards, for levels by difficulty and for chests in groups.
 */
#include "records/tables/RewardCamnpainSO.h"

DESCRIBE(DB_RewardCamnpainDiff, void, diff, reward)
DESCRIBE(DB_RewardCamnpain, void, data)
DESCRIBE(DB_GroupRewardChestCampaign, void, data)
DESCRIBE(DB_RewardChestCampaign, void, name, reward)
DESCRIBE(RewardCamnpainSO, void, data, dataChest)
