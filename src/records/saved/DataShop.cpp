/*
 * Describes the shop records and counts the free boosters used, through a table that leads from an
 * EBoostType to its counter.
 */
#include "records/saved/DataShop.h"

#include "engine/At.h"

DESCRIBE(DataShop, void, stateDailyGold, countAdsGold, adsAtkBoosterDaily, adsHpBoosterDaily, adsAtkSpdBoosterDaily,
         adsCdBoosterDaily, shouldAskBuyChest, adsDungeonTicketDaily)
DESCRIBE(DB_PriceUnitPlayer, void, type, typeUnlock, value)
DESCRIBE(DataPriceUnitPlayer, void, verapp, ver, data)

namespace {
// By EBoostType.
constexpr std::array BoosterAds{&DataShop::adsAtkBoosterDaily, &DataShop::adsHpBoosterDaily,
                                &DataShop::adsAtkSpdBoosterDaily, &DataShop::adsCdBoosterDaily};
}

// The type's number is the index, so the order of BoosterAds must follow EBoostType: 1 gives
// adsHpBoosterDaily. A type outside the table counts as 0 used, and ConsumeFreeBoosterDaily
// ignores it.
int DataShop::GetFreeBoosterUsedDaily(EBoostType type) const {
  const int index = static_cast<int>(type);
  return engine::hasIndex(BoosterAds, index) ? this->*engine::at(BoosterAds, index) : 0;
}

void DataShop::ConsumeFreeBoosterDaily(EBoostType type) {
  const int index = static_cast<int>(type);
  if (engine::hasIndex(BoosterAds, index)) ++(this->*engine::at(BoosterAds, index));
}
