#include "screens/wheel/UiBuyNormalSpinTicket.h"

#include "data/DataManager.h"
#include "engine/At.h"
#include "gacha/wheel/SpinManager.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiBuyNormalSpinTicket, OfferPopup)

OfferPopup::Reasons UiBuyNormalSpinTicket::Why() const {
  return {LogServer::BuyNormalSpinTicket, LogServer::AdsNormalSpinTicket, LogServer::AdsNormalSpinTicket};
}

std::vector<Offer> UiBuyNormalSpinTicket::Offers() const {
  std::vector<Offer> offers;
  for (const DataPackNormalSpinTicket& row : SpinManager::Instance()->dataNormalSpinTicket()) {
    offers.push_back({.price = {row.typePrice, row.price},
                      .isAdsWatched = AdsLeft(static_cast<int>(offers.size())) > 0,
                      .adsLimit = row.limitAdsDaily,
                      .value = {row.typeValue, row.value},
                      .icon = DataManager::Instance()->GetSprite(row.typeValue)});
  }
  return offers;
}

int UiBuyNormalSpinTicket::AdsLeft(int index) const {
  const auto wheel = SpinManager::Instance();
  return engine::at(wheel->dataNormalSpinTicket(), index).limitAdsDaily - wheel->GetCountAdsNormalTicketPack(index);
}

void UiBuyNormalSpinTicket::CountAd(int index) {
  SpinManager::Instance()->SetCountAdsNormalTicketPack(index, 1, true);
}
