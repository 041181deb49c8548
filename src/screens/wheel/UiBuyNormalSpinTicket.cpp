/*
 * Turns each row of dataNormalSpinTicket into an offer with a price and a daily limit of ads.
 * SpinManager counts the ads by index, so the offers have to stay in the order of the rows.
 */
#include "screens/wheel/UiBuyNormalSpinTicket.h"

#include "data/DataManager.h"
#include "gacha/wheel/SpinManager.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiBuyNormalSpinTicket, OfferPopup)

OfferPopup::Reasons UiBuyNormalSpinTicket::Why() const {
  return {LogServer::BuyNormalSpinTicket, LogServer::AdsNormalSpinTicket, LogServer::AdsNormalSpinTicket};
}

std::vector<Offer> UiBuyNormalSpinTicket::Offers() const {
  std::vector<Offer> offers;
  for (const DataPackNormalSpinTicket& row : SpinManager::Instance()->dataNormalSpinTicket()) {
    // The size before the push is the index of this row. With a limit of 3, two ads seen give true
    // and three give false.
    offers.push_back({.price = {row.typePrice, row.price},
                      .isAdsWatched = AdsSeen(static_cast<int>(offers.size())) < row.limitAdsDaily,
                      .adsLimit = row.limitAdsDaily,
                      .value = {row.typeValue, row.value},
                      .icon = DataManager::Instance()->GetSprite(row.typeValue)});
  }
  return offers;
}

int UiBuyNormalSpinTicket::AdsSeen(int index) const {
  return SpinManager::Instance()->GetCountAdsNormalTicketPack(index);
}

void UiBuyNormalSpinTicket::CountAd(int index) {
  SpinManager::Instance()->SetCountAdsNormalTicketPack(index, 1, true);
}
