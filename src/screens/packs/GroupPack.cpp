/*
 * Fills the price button of one pack option from its data and the store's product settings. Each
 * label and badge is checked before use, so a layout may leave out those it has no need for.
 */
#include "screens/packs/GroupPack.h"

#include "data/packs/Db_PackDataSO.h"
#include "data/ranks/VipManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "sdk/store/InappHelper.h"

DESCRIBE(GroupPack, engine::Component, buyButton, txtPrice, txtOldPrice, txtXValue, txtSaleValue, txtVipPoint, objVip,
         objXValue, objSaleValue, objRemoveAds, objRemoveAdsFull, prefixVip, suffixesVip)

void GroupPack::InitGroupPack(const GroupPackData& data) {
  const InappHelper& store = *InappHelper::Instance();
  if (txtPrice) txtPrice->setText(store.getPrice(data.sku));
  if (txtOldPrice) txtOldPrice->setText(store.getPrice(data.oldPriceSku));
  // A product without an old price gives an empty text, and the label is then hidden.
  if (txtOldPrice) txtOldPrice->object().setActive(!txtOldPrice->text().empty());
  ShowVip(VipManager::GetPointVip(store.getPointVip(data.sku)));
  if (txtXValue) txtXValue->setText(data.xValue);
  // The same string is the text and the switch: an empty one hides the badge.
  if (objXValue) objXValue->setActive(!data.xValue.empty());
  if (txtSaleValue) txtSaleValue->setText(data.saleValue);
  if (objSaleValue) objSaleValue->setActive(!data.saleValue.empty());
  if (objRemoveAds) objRemoveAds->setActive(store.getRemoveAllAds(data.sku));
  if (objRemoveAdsFull) objRemoveAdsFull->setActive(store.getRemoveAdsFull(data.sku));
}

void GroupPack::ShowVip(int points) {
  // With a prefix of "+" and a suffix of " VIP", 50 points would read "+50 VIP". Zero points hide
  // the badge.
  if (txtVipPoint) txtVipPoint->setText(prefixVip + std::to_string(points) + suffixesVip);
  if (objVip) objVip->setActive(points > 0);
}
