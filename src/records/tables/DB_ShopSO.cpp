/*
 * Lists the fields of the shop tables and draws the amount of a currency pack.
 */
#include "records/tables/DB_ShopSO.h"

#include "engine/Random.h"

DESCRIBE(DB_ShopPack, void, type)
DESCRIBE(DB_PackGold, void, id, iconPreview, typeGift, minAmount, maxAmount, isWatchAds, dailyFree, limitAds, typePrice,
         priceAmount)
DESCRIBE(DB_ShopSO, void, dataPack, dataGem, dataGold, dataItem)

int DB_PackGold::GetAmount() const {
  // Draws anew at each call, so keep the result if it is needed twice.
  return engine::Random::shared().within(minAmount, maxAmount);
}
