#include "gacha/wheel/DB_SpinSO.h"

#include "engine/Random.h"

DESCRIBE(WheelPiece, void, Chance, resType, id, level, star, icon, bg, minAmount, maxAmount)
DESCRIBE(DB_SpinSO, void, data)
DESCRIBE(DataPackNormalSpinTicket, void, icon, typeValue, limitAdsDaily, value, typePrice, price)
DESCRIBE(DB_SpinPackNormalSO, void, data)

int WheelPiece::GetAmount() const {
  return engine::Random::shared().whole(minAmount, maxAmount + 1);
}

DataResource WheelPiece::GetReward() const {
  return DataResource::Init(resType, id, GetAmount(), level, star);
}
