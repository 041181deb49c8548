#include "screens/wheel/UiBuyNormalSpinTicket.h"

#include "gacha/wheel/SpinManager.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiBuyNormalSpinTicket, OfferPopup)

UiBuyNormalSpinTicket::UiBuyNormalSpinTicket()
    : OfferPopup(LogServer::BuyNormalSpinTicket, LogServer::AdsNormalSpinTicket) {}

std::vector<Offer> UiBuyNormalSpinTicket::Offers() const {
  const auto wheel = SpinManager::Instance();
  std::vector<Offer> offers;
  for (const DataPackNormalSpinTicket& row : wheel->dataNormalSpinTicket()) {
    const DataResource tickets{row.typeValue, row.value};
    const int watched = wheel->GetCountAdsNormalTicketPack(static_cast<int>(offers.size()));
    offers.push_back({.icon = row.icon,
                      .price = {row.typePrice, row.price},
                      .goods = tickets,
                      .goodsForAd = tickets,
                      .adsLeft = row.limitAdsDaily - watched,
                      .adsLimit = row.limitAdsDaily});
  }
  return offers;
}

void UiBuyNormalSpinTicket::CountAd(int index) {
  SpinManager::Instance()->SetCountAdsNormalTicketPack(index, 1, true);
}
