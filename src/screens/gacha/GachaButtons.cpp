#include "screens/gacha/GachaButtons.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/RewardedAd.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"

DESCRIBE(GachaButtons, engine::Component, gacha, layout, adsPlacement, btnFree, btnAds, btnTicketX1, btnTicketX10,
         btnX1, btnX10, txtFree, txtAds, txtX1Gem, txtX10Gem, iconX1Ticket, iconX10Ticket, notiX1, notiX10,
         openGemSprite)

void GachaButtons::onCreated() {
  BindClick(btnFree, this, [this] { Pay(EPayment::Free, 1); });
  BindClick(btnTicketX1, this, [this] { Pay(EPayment::Ticket, 1); });
  BindClick(btnTicketX10, this, [this] { Pay(EPayment::Ticket, 10); });
  BindClick(btnX1, this, [this] { Pay(EPayment::Gems, 1); });
  BindClick(btnX10, this, [this] { Pay(EPayment::Gems, 10); });
  BindClick(btnAds, this, &GachaButtons::OnClickAds);
}

void GachaButtons::Refresh() {
  const Gacha rules(gacha);
  const PullOffer offer = rules.Offer(layout);
  ShowButton(*btnFree, offer.free, EPayment::Free, 1);
  ShowButton(*btnAds, offer.ad, EPayment::Ad, 1);
  ShowButton(*btnTicketX1, offer.ticket, EPayment::Ticket, 1);
  ShowButton(*btnTicketX10, offer.ticketX10, EPayment::Ticket, 10);
  ShowButton(*btnX1, offer.gems, EPayment::Gems, 1);
  ShowButton(*btnX10, offer.gemsX10, EPayment::Gems, 10);
  notiX1->setActive(layout != EPullLayout::DrawScreen && btnX1->usable());
  notiX10->setActive(layout != EPullLayout::DrawScreen && btnX10->usable());

  txtFree->setText(Localized("free_x_of_y", rules.FreeLeft(), rules.FreePerDay()));
  txtAds->setText(layout == EPullLayout::DrawScreen ? Localized("free_x_of_y", rules.AdsLeft(), rules.AdsPerDay())
                                                    : engine::format("{0}/{1}", rules.AdsLeft(), rules.AdsPerDay()));
  txtX1Gem->setText(std::to_string(rules.Price(1)));
  txtX10Gem->setText(std::to_string(rules.Price(10)));
  for (const auto& icon : {iconX1Ticket, iconX10Ticket}) {
    UIExtention::SetSprite(icon, DataManager::Instance()->GetSprite(rules.Ticket()));
  }
}

void GachaButtons::setInteractableBtn(bool isActive) {
  isInteractable = isActive;
  Refresh();
}

void GachaButtons::ShowButton(engine::Button& button, bool isShown, EPayment payment, int count) const {
  const bool canPay = Gacha(gacha).CanPay(payment, count);
  button.object().setActive(isShown);
  button.setUsable(canPay && isInteractable);
  if (payment == EPayment::Free) return;
  const int look = !canPay ? 0 : payment == EPayment::Ad ? 3 : count > 1 ? 1 : 2;
  UIExtention::SetSprite(button.object().get<engine::Image>(), openGemSprite.at(look));
}

void GachaButtons::OnClickAds() {
  const std::string placement = adsPlacement.empty() ? Gacha(gacha).AdsPlacement() : adsPlacement;
  RewardedAd::Watch(this, placement, [this] { Pay(EPayment::Ad, 1); });
}

void GachaButtons::Pay(EPayment payment, int count) {
  Gacha(gacha).Pay(payment, count, [&] { onPaid(payment, count); });
  UIManager::Instance()->RefreshUI();
}
