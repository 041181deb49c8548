#pragma once

#include "records/DataResource.h"
#include "records/enums/Battle.h"

struct DB_RewardCamnpainDiff {
  DESCRIBED(DB_RewardCamnpainDiff)
  ELevelDiff diff = ELevelDiff::Easy;
  std::vector<DataResource> reward;
};

struct DB_RewardCamnpain {
  DESCRIBED(DB_RewardCamnpain)
  std::vector<DB_RewardCamnpainDiff> data;
};

struct DB_GroupRewardChestCampaign {
  DESCRIBED(DB_GroupRewardChestCampaign)
  std::vector<DataResource> data;
};

struct DB_RewardChestCampaign {
  DESCRIBED(DB_RewardChestCampaign)
  std::string name;
  std::vector<DB_GroupRewardChestCampaign> reward;
};

// What campaign levels and the chests of chapters give beside gold, gems and books.
struct RewardCamnpainSO {
  DESCRIBED(RewardCamnpainSO)
  std::vector<DB_RewardCamnpain> data;  // one for each level; beyond the last they begin again
  std::vector<DB_RewardChestCampaign> dataChest;
};
