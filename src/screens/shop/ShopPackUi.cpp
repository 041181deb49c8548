/*
 * Fills the packs and gem offers that are sold for money in the shop's lists. Init shows an entry
 * and hands its type to the shared pack code, and InitContent draws the entry from data. Orders
 * are built in layers: each OrderOf takes its parent's order and changes only what differs, so
 * what is shown can be read from the same order that is bought.
 */
#include "screens/shop/ShopPackUi.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "screens/packs/GroupPack.h"
#include "widgets/resources/ListResUi.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(ShopPackUi, BasePack, skePreview, listGiftPreview, objDeActive, txtDeActive)
DESCRIBE(ShopGemUi, BasePack, txtValue, txtValueFirst, holdFirstPurchase)
DESCRIBE(PackGemUi, ShopGemUi)

void ShopPackUi::Init(const DB_ShopPack& row, const std::string& where) {
  Show();
  Initialized(row.type, where);
}

void ShopPackUi::InitContent() {
  // A copy, because characters are removed from the list below while the row itself must stay
  // whole.
  std::vector<DataResource> gifts = data->groupData.at(0).gifts;
  const auto tank = data->groupData.at(0).Tank();
  imgIcon->object().setActive(!tank);
  skePreview->object().setActive(tank.has_value());
  if (tank) skePreview->ShowTank(*tank, 0);
  std::erase_if(gifts, [](const DataResource& gift) { return gift.IsChar(); });
  listGiftPreview->Init(gifts);

  const bool isBoughtOut = iapManager->IsMaxPurchase(type);
  // The marks and the purchase options exclude each other: a pack that is bought out shows only
  // the marks.
  for (const auto& mark : objDeActive) mark->setActive(isBoughtOut);
  for (const auto& option : packs) option->object().setActive(!isBoughtOut);
  // The player may have got its tank in another way.
  UIExtention::SetText(txtDeActive, HasBuy() ? "pack_sold_out" : "pack_owned", StateCapText::AllCap);
}

std::optional<std::int64_t> ShopPackUi::EndTime() const {
  // Once bought out the pack stays listed, so the end of the offer no longer counts.
  return iapManager->IsMaxPurchase(type) ? std::nullopt : BasePack::EndTime();
}

PackOrder ShopPackUi::OrderOf(int index) const {
  PackOrder order = BasePack::OrderOf(index);
  order.isFromShop = true;
  return order;
}

void ShopGemUi::Init(PackType tp) {
  Show();
  type = tp;
  // Without a manager data stays as it was.
  if (iapManager) data = iapManager->GetPromoData(tp);
}

PackOrder ShopGemUi::OrderOf(int index) const {
  PackOrder order = BasePack::OrderOf(index);
  order.typePopup = ETypeReceiveGiftt::popup;
  return order;
}

void PackGemUi::Init(const DB_PackGem& row, const std::string& where) {
  ShopGemUi::Init(row.type);
  if (iapManager) iapManager->ActivePack(row.type);
  Initialized(row.type, where);
}

void PackGemUi::InitContent() {
  // The first gift of the first group is taken to be the gems, so a row must have one.
  const int gems = data->groupData.at(0).gifts.at(0).amount;
  txtValue->setText(std::to_string(gems));
  holdFirstPurchase->setActive(!HasBuy());
  // The bonus equals the plain amount: for 100 gems the labels read 100 and +100, and the first
  // order holds 200.
  txtValueFirst->setText("+" + std::to_string(gems));
  // Read from the order and not from the row, so the points shown match those delivered.
  for (const DataResource& gift : OrderOf(0).gifts) {
    if (gift.type.resType == RES_type::VipPoint) packs.at(0)->ShowVip(gift.amount);  // doubled too
  }
}

PackOrder PackGemUi::OrderOf(int index) const {
  PackOrder order = ShopGemUi::OrderOf(index);
  order.isFromShop = true;
  // Before the first purchase every gift counts twice, so 100 gems and 10 points become 200 and
  // 20. Afterwards the amounts stay as they are.
  for (DataResource& gift : order.gifts) gift.amount *= HasBuy() ? 1 : 2;
  return order;
}
