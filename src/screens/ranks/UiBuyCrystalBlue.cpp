#include "screens/ranks/UiBuyCrystalBlue.h"

#include "data/ranks/SkillTreeManager.h"
#include "engine/At.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiBuyCrystalBlue, OfferPopup)

OfferPopup::Reasons UiBuyCrystalBlue::Why() const {
  return {LogServer::BuyCystalBlue, LogServer::AdsCystalBlue, LogServer::AdsCystalBlue};
}

std::vector<Offer> UiBuyCrystalBlue::Offers() const {
  std::vector<Offer> offers;
  for (const Db_BuyCystalBlue& row : SkillTreeManager::Instance()->dbBuyCystalBlue) {
    const bool isForAd = AdsLeft(static_cast<int>(offers.size())) > 0;
    offers.push_back({.price = {row.typePrice, row.price},
                      .isAdsWatched = isForAd,
                      .adsLimit = row.limitAdsDaily,
                      .value = {row.typeValue, isForAd ? row.valueAds : row.value},
                      .icon = row.icon});
  }
  return offers;
}

int UiBuyCrystalBlue::AdsLeft(int index) const {
  const auto tree = SkillTreeManager::Instance();
  return engine::at(tree->dbBuyCystalBlue, index).limitAdsDaily - tree->GetCountAdsBuyCrystalBlue(index);
}

void UiBuyCrystalBlue::CountAd(int index) {
  SkillTreeManager::Instance()->SetCountAdsBuyCrystalBlue(index, 1, true);
}
