#include "screens/modes/TicketItemInPopup.h"

#include "data/DataManager.h"
#include "data/Wallet.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(TicketPack, void, gameMode, price, isAdsWatched, adsLimit, value, icon, background, color)
DESCRIBE(TicketItemInPopup, engine::Component, btnBuy, btnAds, background, imgIconPreview, imgIconPrice, glow, txtValue,
         txtAds, txtPrice, btnSprite)

int TicketPack::AdsLeft() const {
  return std::max(0, adsLimit - DataManager::Instance()->dataShop->GetFreeTicketUsedDaily(gameMode));
}

void TicketItemInPopup::Init(const TicketPack& pack) {
  data = pack;
  UIExtention::SetSprite(imgIconPreview, data.icon);
  UIExtention::SetSprite(background, data.background);
  glow->setColor(data.color);
  txtValue->setText(engine::format("x{0}", data.value.amount));
  txtPrice->setText(std::to_string(data.price.amount));
  UIExtention::SetText(txtAds, "watch_x", StateCapText::None, FormatText::F_String,
                       engine::format("{0}/{1}", data.AdsLeft(), data.adsLimit));
  btnBuy->object().setActive(!data.isAdsWatched);
  btnAds->object().setActive(data.isAdsWatched);
  if (!data.isAdsWatched) UIExtention::SetSprite(imgIconPrice, DataManager::Instance()->GetSprite(data.price));

  engine::Button& button = data.isAdsWatched ? *btnAds : *btnBuy;
  const bool canBeHad = data.isAdsWatched ? data.AdsLeft() > 0 : Wallet::CanPay(data.price);
  button.setUsable(canBeHad);
  UIExtention::SetSprite(button.object().get<engine::Image>(), btnSprite.at(!canBeHad ? 0 : data.isAdsWatched ? 1 : 2));
}
