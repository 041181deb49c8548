/*
 * Lets the player trade a chosen number of ship tickets for rewards. Init reads the tickets held,
 * and every button that changes the number goes through Choose, which keeps the value, the texts
 * and the arrows in step. onClickSweep spends the value, shows the gifts and closes the popup.
 */
#include "screens/modes/UiSweepMode.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "progression/drones/DroneManager.h"
#include "progression/drones/ShipTrips.h"
#include "screens/modes/UiSelectMode.h"

DESCRIBE(UiSweepMode, UIBase, txtTitle, txtStage, txtValue, txtAmount, btnMin, btnMax, btnLeft, btnRight, btnSweep,
         imgTicket)

void UiSweepMode::Setup() {
  UIBase::Setup();
  BindClick(btnMin, this, &UiSweepMode::onClickMin);
  BindClick(btnMax, this, &UiSweepMode::onClickMax);
  BindClick(btnLeft, this, &UiSweepMode::onClickLeft);
  BindClick(btnRight, this, &UiSweepMode::onClickRight);
  BindClick(btnSweep, this, &UiSweepMode::onClickSweep);
}

void UiSweepMode::Init(GameMode swept) {
  mode = swept;
  // Another mode leaves the texts and the limit as they were, and onClickSweep refuses it as well.
  if (mode != GameMode::Battleship) return;
  // A ticket count below zero is treated as none.
  maxValue = std::max(0, ShipTrips::Tickets());
  txtTitle->setText(Localized("sweep_title"));
  txtStage->setText(Localized("stage_x", DroneManager::Instance()->MaxStageBattleShip()));
  UIExtention::SetSprite(imgTicket, DataManager::Instance()->GetSprite(ShipTrips::Ticket));
  Choose(1);
}

void UiSweepMode::Choose(int trips) {
  // Capped only from above. The lower end is kept by hiding the left arrow at 1. Without tickets
  // Choose(1) gives min(1, 0) = 0, both arrows go, and sweeping is refused.
  value = std::min(trips, maxValue);
  txtValue->setText(std::to_string(value));
  txtAmount->setText(engine::format("<color=#00FF01>{0}</color>/{1}", value, maxValue));
  btnLeft->object().setActive(value > 1);
  btnRight->object().setActive(value < maxValue);
}

void UiSweepMode::onClickSweep() {
  if (value < 1 || mode != GameMode::Battleship) return;
  // The value is zeroed before the sweep runs, so another click while the popup closes stops at
  // the check above.
  ShipTrips::Sweep(std::exchange(value, 0)).Show(ETypeReceiveGiftt::fixed_ui);
  if (const auto modes = UIManager::Instance()->GetUiActive<UiSelectMode>(UIName::SelectMode))
    modes->RefreshUIMode(mode);
  Hide();
}
