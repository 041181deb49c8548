/*
 * Supplies the offer popup with the packs, log reasons and ad counts of one kind of booster. Init
 * chooses the kind, and the overrides read it from boosterType.
 */
#include "screens/boosters/UiBuyBooster.h"

#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIExtention.h"
#include "screens/boosters/BtnSelectBooster.h"
#include "sdk/analytics/LogFirebase.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiBuyBooster, OfferPopup, title, txtDes, boosterAtkPacks, boosterHpPacks, boosterAtkSpdPacks, boosterCdPacks)

void UiBuyBooster::Init(EBoostType type) {
  // Set before RefreshUI, since Offers, Why and AdsSeen depend on it.
  boosterType = type;
  UIExtention::SetText(title, engine::nameOf(type));
  UIExtention::SetText(txtDes, BtnSelectBooster::BoosterDes(type));
  RefreshUI();
}

OfferPopup::Reasons UiBuyBooster::Why() const {
  return {LogServer::BuyBooster(boosterType), LogServer::AdsBooster(boosterType),
          LogFirebase::ClickWatchAdsBooster(boosterType)};
}

std::vector<Offer> UiBuyBooster::Offers() const {
  // The order has to match the values of EBoostType, which serve as the index.
  const std::array byType{&boosterAtkPacks, &boosterHpPacks, &boosterAtkSpdPacks, &boosterCdPacks};
  return *engine::at(byType, static_cast<int>(boosterType));
}

// Free boosters are counted by kind, so the offer's index is ignored.
int UiBuyBooster::AdsSeen(int) const {
  return DataManager::Instance()->dataShop->GetFreeBoosterUsedDaily(boosterType);
}

void UiBuyBooster::CountAd(int) {
  const auto hub = DataManager::Instance();
  hub->dataShop->ConsumeFreeBoosterDaily(boosterType);
  hub->SaveDataShop();
  Hide();
}
