/*
 * Checks the balance first, then pays, and hands over the goods in the payment's callback.
 */
#include "widgets/BuyOrVisitShop.h"

#include "data/DataManager.h"
#include "data/Wallet.h"
#include "framework/ui/UIBase.h"
#include "widgets/Shop.h"

void BuyOrVisitShop(UIBase& popup, const DataResource& price, std::string_view where, const DataResource& goods) {
  // A popup that is no longer active neither buys nor opens the shop.
  if (!popup.object().active()) return;
  if (!Wallet::CanPay(price)) return Shop::Visit(Shop::GoldAndGems);
  Wallet::Pay(price, where, [&] {
    DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, where, {goods});
    popup.Hide();
  });
}
