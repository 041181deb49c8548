#include "records/saved/DataShop.h"

DESCRIBE(DataShop, void, stateDailyGold, countAdsGold, adsAtkBoosterDaily, adsHpBoosterDaily, adsAtkSpdBoosterDaily,
         adsCdBoosterDaily, shouldAskBuyChest, adsDungeonTicketDaily)
DESCRIBE(DB_PriceUnitPlayer, void, type, typeUnlock, value)
DESCRIBE(DataPriceUnitPlayer, void, verapp, ver, data)
