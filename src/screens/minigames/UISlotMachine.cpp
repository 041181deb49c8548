#include "screens/minigames/UISlotMachine.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Random.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "gacha/minigames/EventMinigame.h"
#include "screens/gacha/SlotMachineBoard.h"
#include "screens/gacha/SlotMachineLine.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UISlotMachine, UiEventMinigame, slotMachine, timeDelayShowHighLight, btnTicketSpin, btnTicketSpinOnMachine,
         btnAdsSpin, btnAdsSpinOnMachine, ticketSpinText, adsSpinText, adsSpinSprite, notiSpinTicket, notiSpinAds,
         ruleBoard, btnRuleBoard, btnCloseRuleBoard)

namespace {

// Only the middle row is a line here. The two special symbols count on a machine that has so many.
bool hasWinningLine(const SlotMachineCtrl::Grid& grid) {
  constexpr int WildIndexX3 = 19, ScatterIndexX3 = 20, PayingSymbols = 13;
  const auto middleRow = std::span(SlotMachineCtrl::Match3x3).first(1);
  const auto lines = SlotMachineCtrl::findMatch(middleRow, grid, WildIndexX3, ScatterIndexX3);
  if (lines.empty()) return false;
  if (lines.front().symbol >= PayingSymbols) engine::Log::error("out range");
  return lines.front().symbol < PayingSymbols;
}

void lightMiddleRow(const SlotMachineBoard& machine, Highlight highlight) {
  for (int reel = 0; reel < SlotMachineCtrl::LINE; ++reel) machine.MiddleCell(reel).SetVisualBingo(highlight);
}

}

const EventMinigame& UISlotMachine::Game() const {
  return EventMinigame::SlotMachine;
}

void UISlotMachine::Setup() {
  UiEventMinigame::Setup();
  const auto spinForTicket = [this] { PayWithTicket(LogServer::SpinSlotMachine); };
  for (const auto& button : {btnTicketSpin, btnTicketSpinOnMachine}) {
    BindClick(button, this, spinForTicket, LogEvent::ClickSpinSlotMachine("normal"));
  }
  for (const auto& button : {btnAdsSpin, btnAdsSpinOnMachine}) BindClick(button, this, [this] { PayWithAd(); });
  BindClick(btnRuleBoard, this, &UISlotMachine::ShowRuleBoard);
  BindClick(btnCloseRuleBoard, this, &UISlotMachine::HideRuleBoard);
}

void UISlotMachine::Hide(bool hasShowOutAnim) {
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
    button->object().setActive(!hasTicket && !IsPlaying());
    button->setUsable(hasAd);
  }
  ticketSpinText->setText("1");
  notiSpinTicket->setActive(hasTicket);
  adsSpinText->setText(Localized("watch_x", engine::format("{0}/{1}", Game().AdsLeft(), Game().AdsPerDay())));
  UIExtention::SetSprite(btnAdsSpin->object().get<engine::Image>(), adsSpinSprite.at(hasAd));
  notiSpinAds->setActive(hasAd);
}

void UISlotMachine::PlayTurn() {
  const SlotRow row = MinigameConfig::Get().GetPseudoRandomMatchResult(engine::Random::shared());
  const std::vector<DataResource> reward = MinigameConfig::Get().GetSlotMachineReward(row);
  if (!reward.empty()) prize.Win(LogServer::SlotMachine, reward);
  const SlotMachineCtrl::Grid grid = SlotMachineCtrl::WithMiddleRow(row, slotMachine->Symbols());
  slotMachine->Spin(grid, [this, isWin = hasWinningLine(grid)] { OnReelsStopped(isWin); });
}

// The reward's popup would cover a winning line, so it waits until the line has been seen.
void UISlotMachine::OnReelsStopped(bool isWinningLine) {
  if (!isWinningLine) return OnEndSpin();
  lightMiddleRow(*slotMachine, Highlight::BigWin);
  slotMachine->PlayBigBingo();
  AudioManager::Instance()->PlaySFX(EAudioClip::slotMachineWin);
  engine::Delay::call(*this, timeDelayShowHighLight, [this] { OnEndSpin(); });
}

void UISlotMachine::OnEndSpin() {
  lightMiddleRow(*slotMachine, Highlight::None);
  slotMachine->PlayIdle();
  AudioManager::Instance()->PlaySFX(EAudioClip::upgradeTank);
  if (prize.IsWaiting()) prize.HandOver().Show(ETypeReceiveGiftt::popup);
  EndTurn();
}
