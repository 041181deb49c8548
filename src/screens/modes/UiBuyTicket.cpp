#include "screens/modes/UiBuyTicket.h"

#include "data/DataManager.h"
#include "data/RewardedAd.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "sdk/analytics/LogFirebase.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/BuyOrVisitShop.h"

DESCRIBE(UiBuyTicket, UIBase, title, ticketPack, hold, dungeonTicketPack, secretTreasureTicketPack)

void UiBuyTicket::Init(GameMode type) {
  gameMode = type;
  UIExtention::SetText(title, engine::lowerCase(engine::nameOf(type)) + "_ticket");
  const auto& currentPacks = type == GameMode::SecretTreasure ? secretTreasureTicketPack : dungeonTicketPack;
  MasterHelper::InitListObj(currentPacks.size(), ticketPack, listObj, hold, [&](TicketItemInPopup& row, std::size_t i) {
    row.object().show();
    row.Init(currentPacks[i]);
    if (std::exchange(row.IsSetup, true)) return;
    for (const auto& button : {row.btnBuy, row.btnAds}) BindClick(button, this, [this, &row] { OnClickBuy(row.data); });
  });
}

void UiBuyTicket::OnClickBuy(const TicketPack& offer) {
  if (offer.isAdsWatched) return GetTicketByAds(offer);
  BuyOrVisitShop(*this, offer.price, LogServer::BuyTicket(gameMode), offer.value);
}

void UiBuyTicket::GetTicketByAds(const TicketPack& offer) {
  if (offer.AdsLeft() < 1) return;
  RewardedAd::Watch(this, LogFirebase::ClickWatchAdsTicket(gameMode), [this, offer] {
    DataManager::Instance()->dataShop->ConsumeFreeTicketDaily(gameMode);
    DataManager::Instance()->SaveDataShop();
    DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::AdsTicket(gameMode), {offer.value});
    Hide();
  });
}
