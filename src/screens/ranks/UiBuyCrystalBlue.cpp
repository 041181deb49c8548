#include "screens/ranks/UiBuyCrystalBlue.h"

#include "data/ranks/SkillTreeManager.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiBuyCrystalBlue, OfferPopup)

UiBuyCrystalBlue::UiBuyCrystalBlue() : OfferPopup(LogServer::BuyCystalBlue, LogServer::AdsCystalBlue) {}

std::vector<Offer> UiBuyCrystalBlue::Offers() const {
  const auto tree = SkillTreeManager::Instance();
  std::vector<Offer> offers;
  for (const Db_BuyCystalBlue& row : tree->dbBuyCystalBlue) {
    const int watched = tree->GetCountAdsBuyCrystalBlue(static_cast<int>(offers.size()));
    offers.push_back({.icon = row.icon,
                      .price = {row.typePrice, row.price},
                      .goods = {row.typeValue, row.value},
                      .goodsForAd = {row.typeValue, row.valueAds},
                      .adsLeft = row.limitAdsDaily - watched,
                      .adsLimit = row.limitAdsDaily});
  }
  return offers;
}

void UiBuyCrystalBlue::CountAd(int index) {
  SkillTreeManager::Instance()->SetCountAdsBuyCrystalBlue(index, 1, true);
}
