#include "screens/packs/GroupPack.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "progression/ranks/VipManager.h"
#include "sdk/store/InappHelper.h"
#include "shop/packs/Db_PackDataSO.h"

DESCRIBE(GroupPack, engine::Component, buyButton, txtPrice, txtOldPrice, txtXValue, txtSaleValue, txtVipPoint, objVip,
         objXValue, objSaleValue, objRemoveAds, objRemoveAdsFull, prefixVip, suffixesVip)

void GroupPack::InitGroupPack(const GroupPackData& data) {
  const InappHelper& store = *InappHelper::Instance();
  const int points = VipManager::GetPointVip(store.getPointVip(data.sku));

  txtPrice->setText(store.getPrice(data.sku));
  txtOldPrice->setText(store.getPrice(data.oldPriceSku));
  txtOldPrice->object().setActive(!txtOldPrice->text().empty());
  txtVipPoint->setText(engine::format("{0}{1}{2}", prefixVip, points, suffixesVip));
  objVip->setActive(points > 0);
  txtXValue->setText(data.xValue);
  objXValue->setActive(!data.xValue.empty());
  txtSaleValue->setText(data.saleValue);
  objSaleValue->setActive(!data.saleValue.empty());
  if (objRemoveAds) objRemoveAds->setActive(store.getRemoveAllAds(data.sku));
  if (objRemoveAdsFull) objRemoveAdsFull->setActive(store.getRemoveAdsFull(data.sku));
}
