/*
 * Supplies OfferPopup with what differs between the ticket shops: title, offers, log reasons and
 * the daily ad count. All of it hangs on gameMode.
 */
#include "screens/modes/UiBuyTicket.h"

#include "data/DataManager.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "sdk/analytics/LogFirebase.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiBuyTicket, OfferPopup, title, dungeonTicketPack, secretTreasureTicketPack)

void UiBuyTicket::Init(GameMode type) {
  gameMode = type;
  // The text key comes from the mode's name, so Dungeon becomes dungeon_ticket. RefreshUI follows
  // once gameMode is set.
  UIExtention::SetText(title, engine::lowerCase(engine::nameOf(type)) + "_ticket");
  RefreshUI();
}

OfferPopup::Reasons UiBuyTicket::Why() const {
  return {LogServer::BuyTicket(gameMode), LogServer::AdsTicket(gameMode), LogFirebase::ClickWatchAdsTicket(gameMode)};
}

std::vector<Offer> UiBuyTicket::Offers() const {
  return gameMode == GameMode::SecretTreasure ? secretTreasureTicketPack : dungeonTicketPack;
}

int UiBuyTicket::AdsSeen(int) const {
  // The index is ignored: a mode has one daily count for all its offers.
  return DataManager::Instance()->dataShop->GetFreeTicketUsedDaily(gameMode);
}

void UiBuyTicket::CountAd(int) {
  const auto hub = DataManager::Instance();
  hub->dataShop->ConsumeFreeTicketDaily(gameMode);
  // The used ad is saved before the popup closes.
  hub->SaveDataShop();
  Hide();
}
