/*
 * Fills one row of the ticket popup from a TicketPack, which is either bought or earned with an
 * ad. That choice decides which button is set up, what makes it usable and which picture it gets.
 */
#include "screens/modes/TicketItemInPopup.h"

#include "data/DataManager.h"
#include "data/Wallet.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"

DESCRIBE(TicketPack, void, gameMode, price, isAdsWatched, adsLimit, value, icon, background, color)
DESCRIBE(TicketItemInPopup, OfferRow, background, imgIconPrice, glow, btnSprite)

int TicketPack::AdsLeft() const {
  // With a limit of 3 and 5 already used, this gives 0 instead of -2.
  return std::max(0, adsLimit - DataManager::Instance()->dataShop->GetFreeTicketUsedDaily(gameMode));
}

void TicketItemInPopup::Init(const TicketPack& pack) {
  data = pack;
  ShowOffer({data.icon, data.price, data.value, data.value, data.AdsLeft(), data.adsLimit}, data.isAdsWatched);
  UIExtention::SetSprite(background, data.background);
  glow->setColor(data.color);
  if (!data.isAdsWatched) UIExtention::SetSprite(imgIconPrice, DataManager::Instance()->GetSprite(data.price));

  engine::Button& button = data.isAdsWatched ? *btnAds : *btnBuy;
  const bool canBeHad = data.isAdsWatched ? data.AdsLeft() > 0 : Wallet::CanPay(data.price);
  button.setUsable(canBeHad);
  // Picture 0 is for an offer that can't be had, whichever kind it is; otherwise 1 is for an ad
  // and 2 for a purchase. So btnSprite needs three entries.
  UIExtention::SetSprite(button.object().get<engine::Image>(), btnSprite.at(!canBeHad ? 0 : data.isAdsWatched ? 1 : 2));
}
