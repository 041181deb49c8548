/*
 * Collects the day's counts by asking the manager about each game mode in turn and leaving out
 * those with 0.
 */
#include "shop/packs/DataLevelDailyPass.h"

#include "data/packs/AbsIAPManager.h"

DESCRIBE(DataLevelDailyPass, void, mode, count)

std::vector<DataLevelDailyPass> GetDataLevelDailyPass(const AbsIAPManager& iapManager) {
  std::vector<DataLevelDailyPass> passed;
  for (const GameMode mode : engine::allOf<GameMode>()) {
    if (const int count = iapManager.GetNumOfLevelDailyPass(mode)) passed.push_back({mode, count});
  }
  return passed;
}
