/*
 * Runs the page of the ship mode. Show settles whether the mode is open, lists the stones with
 * their chances and lets RefreshUI set the buttons from the free trip, the tickets and the best
 * stage. Both play buttons meet in onPlay, which starts the battle through a scene change, while
 * the sweep opens a popup of its own. The click handlers ask for tickets and the free trip again
 * instead of relying on what was last drawn.
 */
#include "screens/modes/UiBattleshipMode.h"

#include "battle/levels/LevelManager.h"
#include "data/DataManager.h"
#include "engine/animation/Skeleton.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Colored.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIManager.h"
#include "progression/drones/DroneManager.h"
#include "progression/drones/ShipTrips.h"
#include "progression/TutorialManager.h"
#include "screens/modes/UiSweepMode.h"
#include "widgets/ButtonSprite.h"
#include "widgets/resources/CardResUI.h"

DESCRIBE(UiBattleshipMode, UIBase, bossPreview, txtSweepStage, txtTicketBattleship, btnPlay, btnFreePlay, btnSweepMax,
         spBtnPlay, spBtnSweep, notiPlay, objLock, pfCardResUI, holdRes)

void UiBattleshipMode::Setup() {
  UIBase::Setup();
  BindClick(btnPlay, this, &UiBattleshipMode::OnClickPlay);
  BindClick(btnFreePlay, this, &UiBattleshipMode::OnClickFreePlay);
  BindClick(btnSweepMax, this, &UiBattleshipMode::OnClickSweep);
}

void UiBattleshipMode::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // Cleared at each showing, or the play buttons would stay dead after an earlier trip.
  isPlay = false;
  bossPreview->play(0, "Idle", true);
  TutorialManager& tutorial = *TutorialManager::Instance();
  // CheckShowNewMode sets the same mark when it announces the mode; this covers a player who comes
  // here without that notice. It has to precede the next line, which reads the mark to lift the
  // lock.
  if (tutorial.IsTutBattleship(DataManager::Instance()->DbCampain->Level + 1)) tutorial.SetTutorialBattleship(true);
  objLock->setActive(!tutorial.IsTutorialBattleship());
  SpawnRes();
  RefreshUI();
}

void UiBattleshipMode::SpawnRes() {
  const auto& stones = DroneManager::Instance()->configDrone->PercentRockInMode;
  MasterHelper::InitListObj(stones.size(), pfCardResUI, listCardRes, holdRes, [&](CardResUI& card, std::size_t i) {
    // The original is hidden, so each card has to be switched on.
    card.object().show();
    card.Init(stones[i].type, engine::format("{0}%", stones[i].percentSpawn));
  });
}

void UiBattleshipMode::RefreshUI() {
  const DroneManager& drones = *DroneManager::Instance();
  const bool isFree = drones.IsFreePlayBattleship(), hasTicket = ShipTrips::Tickets() > 0;
  // A sweep needs a stage already reached as well as a ticket; OnClickSweep tests the same two
  // things.
  const bool canSweep = drones.MaxStageBattleShip() > 0 && hasTicket;
  txtSweepStage->setText(Localized("stage_x", drones.MaxStageBattleShip()));
  SetButtonSprite(btnSweepMax, spBtnSweep, canSweep);
  btnFreePlay->object().setActive(isFree);
  btnPlay->object().setActive(!isFree);
  SetButtonSprite(btnPlay, spBtnPlay, hasTicket);
  notiPlay->setActive(hasTicket);
  // Price first, then stock: three tickets read 1/3, and none reads 1/0 in red.
  txtTicketBattleship->setText(engine::format("1/{0}", ShipTrips::Tickets()));
  txtTicketBattleship->setColor(RedUnless(hasTicket));
}

void UiBattleshipMode::OnClickPlay() {
  if (ShipTrips::Tickets() > 0) onPlay();
}

void UiBattleshipMode::OnClickFreePlay() {
  if (DroneManager::Instance()->IsFreePlayBattleship()) onPlay();
}

void UiBattleshipMode::onPlay() {
  // The lock is tested first, so a tap on a locked page doesn't set isPlay and block later taps.
  if (objLock->active() || std::exchange(isPlay, true)) return;
  UIManager::Instance()->ChangeScene([] { LevelManager::Instance()->StartBattleship(); });
}

void UiBattleshipMode::OnClickSweep() {
  if (DroneManager::Instance()->MaxStageBattleShip() < 1 || ShipTrips::Tickets() < 1) return;
  UIManager::Instance()->ShowUI<UiSweepMode>(UIName::SweepMode)->Init(GameMode::Battleship);
}
