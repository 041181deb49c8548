/*
 * Turns the rows of SkillTreeManager's table into offers for OfferPopup and keeps the count of ads
 * seen there, by the row's index.
 */
#include "screens/ranks/UiBuyCrystalBlue.h"

#include "data/ranks/SkillTreeManager.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiBuyCrystalBlue, OfferPopup)

OfferPopup::Reasons UiBuyCrystalBlue::Why() const {
  return {LogServer::BuyCystalBlue, LogServer::AdsCystalBlue, LogServer::AdsCystalBlue};
}

std::vector<Offer> UiBuyCrystalBlue::Offers() const {
  std::vector<Offer> offers;
  for (const Db_BuyCystalBlue& row : SkillTreeManager::Instance()->dbBuyCystalBlue) {
    // The size before the push is this row's index. With a limit of 3, a row with 2 ads seen still
    // gives valueAds for an ad; at 3 it gives value for its price.
    const bool isForAd = AdsSeen(static_cast<int>(offers.size())) < row.limitAdsDaily;
    offers.push_back({.price = {row.typePrice, row.price},
                      .isAdsWatched = isForAd,
                      .adsLimit = row.limitAdsDaily,
                      .value = {row.typeValue, isForAd ? row.valueAds : row.value},
                      .icon = row.icon});
  }
  return offers;
}

int UiBuyCrystalBlue::AdsSeen(int index) const {
  return SkillTreeManager::Instance()->GetCountAdsBuyCrystalBlue(index);
}

void UiBuyCrystalBlue::CountAd(int index) {
  SkillTreeManager::Instance()->SetCountAdsBuyCrystalBlue(index, 1, true);
}
