/*
 * Describes the fields of the wheels' data and turns a piece into a reward. Each GetReward draws
 * its own amount, so keep the result instead of asking twice.
 */
#include "gacha/wheel/DB_SpinSO.h"

#include "engine/Random.h"

DESCRIBE(WheelPiece, void, Chance, resType, id, level, star, icon, bg, minAmount, maxAmount)
DESCRIBE(DB_SpinSO, void, data)
DESCRIBE(DataPackNormalSpinTicket, void, icon, typeValue, limitAdsDaily, value, typePrice, price)
DESCRIBE(DB_SpinPackNormalSO, void, data)

int WheelPiece::GetAmount(engine::Random& luck) const {
  return luck.within(minAmount, maxAmount);
}

DataResource WheelPiece::GetReward(engine::Random& luck) const {
  return DataResource::Init(resType, id, GetAmount(luck), level, star);
}
