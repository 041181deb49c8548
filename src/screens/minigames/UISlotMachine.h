#pragma once

#include "gacha/SlotMachineCtrl.h"
#include "screens/minigames/UiEventMinigame.h"

class SlotMachine;

// The slot machine of its event. Every spin pays, by the pattern of its middle row.
class UISlotMachine : public UiEventMinigame {
  DESCRIBED(UISlotMachine)

  engine::Ref<SlotMachine> slotMachine;
  engine::Ref<engine::Button> btnTicketSpin, btnTicketSpinOnMachine, btnAdsSpin, btnAdsSpinOnMachine;
  engine::Ref<engine::Label> ticketSpinText, adsSpinText;
  std::vector<std::string> adsSpinSprite;  // no ad is left today, one is
  engine::Ref<engine::Object> notiSpinTicket, notiSpinAds;
  engine::Ref<engine::Object> ruleBoard;
  engine::Ref<engine::Button> btnRuleBoard, btnCloseRuleBoard;

  void Setup() override;
  // It closes at once in a scene in which nothing is sold.
  void Show(std::function<void()> onHideDone = {}) override;
  // Refused while the reels turn.
  void Hide(bool hasShowOutAnim = false) override;

 protected:
  const EventMinigame& Game() const override;
  void ValidateTicket() override;
  void SpinControllResult() override;

 private:
  void ShowRuleBoard();
  void HideRuleBoard();
  void OnEndSpin();
};
