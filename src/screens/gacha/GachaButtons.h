#pragma once

#include "engine/Component.h"
#include "engine/Signal.h"
#include "gacha/pulls/Gacha.h"

namespace engine {
class Button;
class Image;
class Label;
}

// The buttons by which a player pays for one pull or ten: free, with tickets, with a rewarded ad or with gems. They
// stand on the gacha screen's tabs, on the draw screens and in the shop.
class GachaButtons : public engine::Component {
  DESCRIBED(GachaButtons)

  EGacha gacha = EGacha::Tank;
  EPullLayout layout = EPullLayout::Tab;
  std::string adsPlacement;  // left out, the gacha's own

  engine::Ref<engine::Button> btnGachaFree, btnGachaAds, btnGachaTicketX1, btnGachaTicketX10, btnGachaX1, btnGachaX10;
  engine::Ref<engine::Label> txtGachaFree, txtSummonAdsBtn, txtGachaX1Gem, txtGachaX10Gem;
  engine::Ref<engine::Image> iconGachaX1Ticket, iconGachaX10Ticket;
  engine::Ref<engine::Object> notiAds, notiTicket, notiGachaX1, notiGachaX10;
  std::vector<std::string> openGemSprite;  // looks: can't be pressed, ten pulls, one pull, one for an ad

  // So many pulls are paid for. The listener makes them at once, so that they are saved together with the payment.
  engine::Signal<EPayment, int> onPaid;

  void ValidateTicket();
  // While a pull is being shown, no button looks or is usable.
  void setInteractableBtn(bool isActive);

  void onCreated() override;

 private:
  void ShowButton(engine::Button& button, bool isShown, EPayment payment, int count) const;
  void OnClickAds();
  void Pay(EPayment payment, int count);

  bool isInteractable = true;
};
