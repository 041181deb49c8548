/*
 * Ties the slot machine to the turn that UiEventMinigame runs. A click pays with a ticket or an
 * ad, the base class then calls SpinControllResult, and the machine's callback ends the turn in
 * OnEndSpin. The ticket and ad buttons exist twice, and both of a pair are shown and hidden
 * together.
 */
#include "screens/minigames/UISlotMachine.h"

#include "data/packs/AbsIAPManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "quests/events/EventMinigame.h"
#include "screens/minigames/SlotMachine.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"

DESCRIBE(UISlotMachine, UiEventMinigame, slotMachine, btnTicketSpin, btnTicketSpinOnMachine, btnAdsSpin,
         btnAdsSpinOnMachine, ticketSpinText, adsSpinText, adsSpinSprite, notiSpinTicket, notiSpinAds, ruleBoard,
         btnRuleBoard, btnCloseRuleBoard)

const EventMinigame& UISlotMachine::Game() const {
  return EventMinigame::SlotMachine;
}

void UISlotMachine::Setup() {
  UiEventMinigame::Setup();
  const auto spinForTicket = [this] { TicketSpinClick(LogServer::SpinSlotMachine); };
  for (const auto& button : {btnTicketSpin, btnTicketSpinOnMachine}) {
    BindClick(button, this, spinForTicket, LogEvent::ClickSpinSlotMachine("normal"));
  }
  for (const auto& button : {btnAdsSpin, btnAdsSpinOnMachine}) BindClick(button, this, [this] { AdsSpinClick(); });
  BindClick(btnRuleBoard, this, &UISlotMachine::ShowRuleBoard);
  BindClick(btnCloseRuleBoard, this, &UISlotMachine::HideRuleBoard);
}

void UISlotMachine::Show(std::function<void()> onHideDone) {
  UiEventMinigame::Show(std::move(onHideDone));
  HideRuleBoard();  // the top bar can lead away while it is open
  if (!AbsIAPManager::Find()) Hide();
}

void UISlotMachine::Hide(bool hasShowOutAnim) {
  // A call during a turn is dropped and not made up for later. EndTurn has to lower the mask
  // before the screen can close.
  if (!IsPlaying()) UiEventMinigame::Hide(hasShowOutAnim);
}

void UISlotMachine::ShowRuleBoard() {
  ruleBoard->show();
  btnRuleBoard->object().hide();
}

void UISlotMachine::HideRuleBoard() {
  ruleBoard->hide();
  btnRuleBoard->object().show();
}

void UISlotMachine::ValidateTicket() {
  const bool hasTicket = Game().Tickets() > 0;
  const bool hasAd = Game().AdsLeft() > 0;
  for (const auto& button : {btnTicketSpin, btnTicketSpinOnMachine})
    button->object().setActive(hasTicket && !IsPlaying());
  for (const auto& button : {btnAdsSpin, btnAdsSpinOnMachine}) {
    // Ads are offered when the tickets are gone. With 2 tickets and 3 ads the ticket buttons are
    // seen, with 0 and 3 the ad buttons, and with 0 and 0 the ad buttons stay in view but can't be
    // used. During a turn all four are hidden.
    button->object().setActive(!hasTicket && !IsPlaying());
    button->setUsable(hasAd);
  }
  ticketSpinText->setText("1");
  notiSpinTicket->setActive(hasTicket);
  // With 2 of 5 ads left, the text is given "2/5".
  adsSpinText->setText(Localized("watch_x", engine::format("{0}/{1}", Game().AdsLeft(), Game().AdsPerDay())));
  SetButtonSprite(btnAdsSpin, adsSpinSprite, hasAd);
  notiSpinAds->setActive(hasAd);
}

void UISlotMachine::SpinControllResult() {
  slotMachine->Spin([this] { OnEndSpin(); });
  // The reward is already that of this spin, as the machine sets it before the reels move. It is
  // noted in prize now and handed over in EndTurn, so the popup doesn't give the result away
  // early.
  if (!slotMachine->listReward.empty()) prize.Win(LogServer::SlotMachine, slotMachine->listReward);
}

void UISlotMachine::OnEndSpin() {
  AudioManager::Instance()->PlaySFX(EAudioClip::upgradeTank);
  EndTurn();
}
