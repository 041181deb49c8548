/*
 * Offers the ways to pay for pulls and reports each payment through onPaid. ValidateTicket asks
 * the Gacha rules which buttons the layout offers, lets ShowButton set each one, and then derives
 * the dots and the texts. A click goes to Pay, directly or through a rewarded ad, and the refresh
 * of the UI that follows is what updates the counts.
 */
#include "screens/gacha/GachaButtons.h"

#include "data/DataManager.h"
#include "data/RewardedAd.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"

DESCRIBE(GachaButtons, engine::Component, gacha, layout, adsPlacement, btnGachaFree, btnGachaAds, btnGachaTicketX1,
         btnGachaTicketX10, btnGachaX1, btnGachaX10, txtGachaFree, txtSummonAdsBtn, txtGachaX1Gem, txtGachaX10Gem,
         iconGachaX1Ticket, iconGachaX10Ticket, notiAds, notiTicket, notiGachaX1, notiGachaX10, openGemSprite)

void GachaButtons::onCreated() {
  BindClick(btnGachaFree, this, [this] { Pay(EPayment::Free, 1); });
  BindClick(btnGachaTicketX1, this, [this] { Pay(EPayment::Ticket, 1); });
  BindClick(btnGachaTicketX10, this, [this] { Pay(EPayment::Ticket, 10); });
  BindClick(btnGachaX1, this, [this] { Pay(EPayment::Gems, 1); });
  BindClick(btnGachaX10, this, [this] { Pay(EPayment::Gems, 10); });
  BindClick(btnGachaAds, this, &GachaButtons::OnClickAds);
}

void GachaButtons::ValidateTicket() {
  const Gacha rules(gacha);
  const PullOffer offer = rules.Offer(layout);
  ShowButton(*btnGachaFree, offer.free, EPayment::Free, 1);
  ShowButton(*btnGachaAds, offer.ad, EPayment::Ad, 1);
  ShowButton(*btnGachaTicketX1, offer.ticket, EPayment::Ticket, 1);
  ShowButton(*btnGachaTicketX10, offer.ticketX10, EPayment::Ticket, 10);
  ShowButton(*btnGachaX1, offer.gems, EPayment::Gems, 1);
  ShowButton(*btnGachaX10, offer.gemsX10, EPayment::Gems, 10);
  const auto showDot = [&](const engine::Ref<engine::Object>& dot, const engine::Ref<engine::Button>& button) {
    // Relies on the usable state that ShowButton has just set, so the dots have to come after the
    // buttons. While interaction is off they go out too.
    dot->setActive(layout != EPullLayout::DrawScreen && button->usable());
  };
  showDot(notiTicket, btnGachaTicketX1);
  showDot(notiGachaX1, btnGachaX1);
  showDot(notiGachaX10, btnGachaX10);
  notiAds->setActive(layout == EPullLayout::Shop && btnGachaAds->usable());  // only the shop's dots count ads

  txtGachaFree->setText(Localized("free_x_of_y", rules.FreeLeft(), rules.FreePerDay()));
  txtSummonAdsBtn->setText(layout == EPullLayout::DrawScreen
                               ? Localized("free_x_of_y", rules.AdsLeft(), rules.AdsPerDay())
                               : engine::format("{0}/{1}", rules.AdsLeft(), rules.AdsPerDay()));
  txtGachaX1Gem->setText(std::to_string(rules.Price(1)));
  txtGachaX10Gem->setText(std::to_string(rules.Price(10)));
  for (const auto& icon : {iconGachaX1Ticket, iconGachaX10Ticket}) {
    UIExtention::SetSprite(icon, DataManager::Instance()->GetSprite(rules.Ticket()));
  }
}

void GachaButtons::setInteractableBtn(bool isActive) {
  isInteractable = isActive;
  ValidateTicket();
}

// Whether a button is shown and whether it can be paid for are separate: the layout decides the
// first, the player's means the second.
void GachaButtons::ShowButton(engine::Button& button, bool isShown, EPayment payment, int count) const {
  const bool canPay = Gacha(gacha).CanPay(payment, count);
  button.object().setActive(isShown);
  button.setUsable(canPay && isInteractable);
  // The free button keeps the sprite it has, as the list holds no look for it.
  if (payment == EPayment::Free) return;
  // Index into openGemSprite: ten pulls for gems give 1, a single ticket 2, a payable ad 3, and
  // anything that can't be paid 0. The list therefore needs a fourth entry wherever ads are
  // offered.
  const int look = !canPay ? 0 : payment == EPayment::Ad ? 3 : count > 1 ? 1 : 2;
  UIExtention::SetSprite(button.object().get<engine::Image>(), openGemSprite.at(look));
}

void GachaButtons::OnClickAds() {
  const std::string placement = adsPlacement.empty() ? Gacha(gacha).AdsPlacement() : adsPlacement;
  // The pull is paid for only in the callback handed to the ad, not at the click.
  RewardedAd::Watch(this, placement, [this] { Pay(EPayment::Ad, 1); });
}

void GachaButtons::Pay(EPayment payment, int count) {
  // The signal goes out from inside the payment, so the listener's pulls belong to it. The UI is
  // refreshed only afterwards and sees both.
  Gacha(gacha).Pay(payment, count, [&] { onPaid(payment, count); });
  UIManager::Instance()->RefreshUI();
}
