#include "screens/packs/GroupPack.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "progression/ranks/VipManager.h"
#include "sdk/store/InappHelper.h"
#include "shop/packs/Db_PackDataSO.h"

DESCRIBE(GroupPack, engine::Component, buyButton, txtPrice, txtOldPrice, txtXValue, txtSaleValue, txtVipPoint, objVip,
         objXValue, objSaleValue, objRemoveAds, objRemoveAdsFull, prefixVip, suffixesVip)

void GroupPack::InitGroupPack(const GroupPackData& data) {
  const auto write = [](const engine::Ref<engine::Label>& label, const std::string& text) {
    if (label) label->setText(text);
  };
  const auto show = [](const engine::Ref<engine::Object>& badge, bool isShown) {
    if (badge) badge->setActive(isShown);
  };
  const InappHelper& store = *InappHelper::Instance();
  const int points = VipManager::GetPointVip(store.getPointVip(data.sku));

  write(txtPrice, store.getPrice(data.sku));
  write(txtOldPrice, store.getPrice(data.oldPriceSku));
  if (txtOldPrice) txtOldPrice->object().setActive(!txtOldPrice->text().empty());
  write(txtVipPoint, engine::format("{0}{1}{2}", prefixVip, points, suffixesVip));
  show(objVip, points > 0);
  write(txtXValue, data.xValue);
  show(objXValue, !data.xValue.empty());
  write(txtSaleValue, data.saleValue);
  show(objSaleValue, !data.saleValue.empty());
  show(objRemoveAds, store.getRemoveAllAds(data.sku));
  show(objRemoveAdsFull, store.getRemoveAdsFull(data.sku));
}
