/*
 * Turns one option of a pack into an order that carries its own copy of the product id and gifts,
 * so that it no longer depends on the catalogue.
 */
#include "data/packs/PackOrder.h"

#include "data/packs/Db_PackDataSO.h"
#include "data/ranks/VipManager.h"
#include "engine/At.h"
#include "sdk/analytics/LogServer.h"
#include "sdk/store/InappHelper.h"

DESCRIBE(PackOrder, void, type, idx, sku, gifts, reason, typePopup, isFromShop, idEvent)

PackOrder PackOrder::Of(const PackData& pack, int idx) {
  return Of(pack, idx, engine::at(pack.groupData, idx).gifts);
}

PackOrder PackOrder::Of(const PackData& pack, int idx, std::vector<DataResource> gifts) {
  const std::string& sku = engine::at(pack.groupData, idx).sku;
  const int points = VipManager::GetPointVip(InappHelper::Instance()->getPointVip(sku));
  if (points > 0) gifts.push_back(DataResource::Init(RES_type::VipPoint, 0, points));
  // The popup type, the shop flag and the event id keep their defaults; a caller that needs others
  // sets them on the result.
  return {pack.type, idx, sku, std::move(gifts), LogServer::BuyPack + pack.name};
}
