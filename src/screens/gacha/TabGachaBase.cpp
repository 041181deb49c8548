/*
 * Runs a page of pull buttons with its milestone and its lock, for whichever gacha the buttons are
 * set to. Paid pulls arrive through onPaid and go to the virtual Pull: tanks open their own
 * screen, items go through UiGachaShort.
 */
#include "screens/gacha/TabGachaBase.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"
#include "screens/gacha/GachaButtons.h"
#include "screens/gacha/GachaMilestone.h"
#include "screens/gacha/UiGacha.h"
#include "screens/gacha/UiGachaShort.h"
#include "screens/gacha/UiRateGacha.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(TabGachaBase, engine::Component, buttons, milestone, lockGacha, gachaRate)
DESCRIBE(TabGachaTank, TabGachaBase)
DESCRIBE(TabGachaItem, TabGachaBase)
DESCRIBE(TabItemEpics, TabGachaItem)

void TabGachaBase::onCreated() {
  buttons->onPaid.add(this, &TabGachaBase::Pull);
  BindClick(gachaRate, this, &TabGachaBase::OnClickGachaRate);
  // The lock is a button too, and a tap on it tells which level opens the page.
  BindClick(lockGacha, this, [this] { ShowToast("pass_level_x", Gacha(Kind()).LevelToPass()); });
}

EGacha TabGachaBase::Kind() const {
  return buttons->gacha;
}

void TabGachaBase::Show() {
  object().show();
  RefreshUI();
  // Comes last, as the hand points at one of the buttons that RefreshUI has just brought up to
  // date.
  CheckTut();
}

void TabGachaBase::CheckTut() {
  constexpr float HandDelay = 0.5f;  // seconds
  if (!IsTutorialDue()) return;
  const PullOffer offer = Gacha(Kind()).Offer(buttons->layout);
  // Equipment is taught with the free pull. Tanks are taught with ten pulls, for gems where the
  // offer has them and for tickets otherwise.
  const auto& button = Kind() != EGacha::Tank ? buttons->btnGachaFree
                       : offer.gemsX10        ? buttons->btnGachaX10
                                              : buttons->btnGachaTicketX10;
  const auto overlay = UIManager::Instance()->ShowUI<UiTutorial>(UIName::Tutorial);
  overlay->SetupTouch(*button->object().get<engine::Frame>(), -1, HandDelay);
}

bool TabGachaBase::IsTutorialDue() const {
  const Gacha gacha(Kind());
  if (!TutorialManager::Instance()->IsTut(gacha.TutorialStep())) return false;
  // The step has to be one the player can follow, so it also asks for gems beyond the price of ten
  // tank pulls, or for a free pull left.
  return Kind() == EGacha::Tank ? DataManager::Instance()->GetRes(RES_type::Gem) > gacha.Price(10)
                                : gacha.FreeLeft() > 0;
}

void TabGachaBase::RefreshUI() {
  buttons->ValidateTicket();
  milestone->Refresh();
  lockGacha->object().setActive(Gacha(Kind()).IsLocked());
}

void TabGachaBase::Hide() {
  // Leaves no action flag set for whatever is opened next.
  UIManager::Instance()->IsAction = false;
  object().hide();
}

void TabGachaBase::OnClickGachaRate() {
  const auto popup = UIManager::Instance()->ShowUI<UiRateGacha>(UIName::RateGacha);
  if (Kind() == EGacha::Tank) {
    popup->ShowPopupRateTank();
  } else {
    popup->ShowPopupRateItem();
  }
}

void TabGachaTank::Pull(EPayment, int count) {
  UIManager::Instance()->ShowUI<UiGacha>(UIName::Gacha)->DrawXCard(count);
}

void TabGachaItem::Pull(EPayment, int count) {
  UiGachaShort::Draw(Kind(), count);
}

void TabItemEpics::onCreated() {
  // The base has to run too, or the page would have no handlers for its pulls, its lock and its
  // rates.
  TabGachaItem::onCreated();
  buttons->layout = EPullLayout::WithoutGems;
}
